/*
 * Plays the opening animation once the resolution is set, and leaves the scene when its longest
 * tween ends. InitScene() first stops the tweens and attaches ProcEnd() to the longest; Start()
 * then waits for the resolution callback before PlayTweener() starts them all together.
 */
#include "startup/scenes/SceneSplash.h"
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "engine/platform/Application.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/UiTween.h"

namespace pimlo {

using engine::SceneObject;
using engine::UiTween;

DESCRIBE(SceneSplash) {
    FIELDS(splash, tweenRoots);
    OPERATIONS(ProcEnd);
}

void SceneSplash::Awake() {
    G::InitEngineSetting();
    sceneType = TYPE_SCENE::Splash;
    engine::Application::SetScreenSleep(engine::Application::NEVER_SLEEP);
    InitScene();
}

void SceneSplash::InitScene() {
    BaseScene::InitScene();
    InitTweener();
}

void SceneSplash::Start() {
    // The callback may arrive after the scene is gone, so it holds a Ref and tests it.
    engine::Ref<SceneSplash> self = this;
    Upstairs::impl->SetResolutionByQuality([self] {
        if (self) self->PlayTweener();
    });
}

/// Stops all tweens until PlayTweener(). The longest one ends the scene; of equally long ones, the last.
void SceneSplash::InitTweener() {
    UiTween* longest = nullptr;
    for (engine::Ref<SceneObject>& root : tweenRoots) {
        root->SetActive(false);
        for (UiTween* tween : root->GetAllBelow<UiTween>(true)) {
            tween->SetEnabled(false);
            // The delay counts too: 1 second after a delay of 0.5 outlasts 1.2 seconds without
            // one. With >=, a later tween of equal length replaces the earlier one.
            if (!longest || tween->duration + tween->delay >= longest->duration + longest->delay) longest = tween;
        }
    }
    if (longest) longest->onFinished.Add(this, &SceneSplash::ProcEnd);
}

void SceneSplash::PlayTweener() {
    if (splash) splash->SetActive(true);
    for (engine::Ref<SceneObject>& root : tweenRoots) {
        root->SetActive(true);
        for (UiTween* tween : root->GetAllBelow<UiTween>(true)) {
            tween->ResetToBeginning();
            tween->PlayForward();
        }
    }
}

void SceneSplash::ProcEnd() {
    // Only the first call changes the scene; further ones are just counted.
    if (endCount++ == 0) SceneChanger::ChangeToTitleOrIntro();
}

}  // namespace pimlo
