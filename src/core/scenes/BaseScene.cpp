/*
 * Runs a scene from its start through pause and resume to its end. By default CheckDB() leads to
 * OnLoadDB(), CheckAssetBundle() and finally InitScene(), which puts a new dispatcher into G::ED
 * and starts the services; OnDestroy() takes the dispatcher out again. A scene change requested
 * through GotoScene() waits behind a black screen.
 */
#include "core/scenes/BaseScene.h"
#include <utility>
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "core/time/CTSDeltaTimer.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Seconds;
using engine::world;

DESCRIBE(BaseScene) {}

void BaseScene::InitScene() {
    UpstairsImpl& upstairs = *Upstairs::impl;
    upstairs.FindUiRoot();  // takes over this scene's UI root and destroys the last scene's
    upstairs.ClearPools();
    // Has to exist before the services start, since they listen for the event sent at the end.
    G::ED = std::make_unique<EventDispatcher>();
    upstairs.StartSound(sceneType);
    upstairs.StartMaterialColours();
    upstairs.StartResolution();
    CTSDeltaTimer::Init();
    upstairs.StartLocalNotifications();
    upstairs.AddBackButton(*this);
    G::ED->DispatchEvent(EventCreator::ChangeSceneEvent(sceneType));  // the services above listen for it
}

void BaseScene::OnDestroy() {
    OnDestroyBefore();
    // The scene may be ended by one of its own event listeners, so the dispatcher is only freed when the next scene ends.
    static std::unique_ptr<EventDispatcher> last;
    // Still null if the scene ends before InitScene() has run, for example while the database
    // connects.
    if (G::ED) {
        G::ED->Dispose();
        // Frees the dispatcher kept from the scene before, and leaves G::ED null for
        // OnDestroyAfter().
        last = std::move(G::ED);
    }
    OnDestroyAfter();
}

// ---- start

void BaseScene::CheckDB(Action onConnected) {
    // The connection may finish after the scene is gone, so the callback tests this reference
    // before using it.
    engine::Ref<BaseScene> self = this;
    Upstairs::impl->ConnectDatabase(onConnected ? std::move(onConnected) : [self] {
        if (self) self->OnLoadDB();
    });
}

void BaseScene::CheckAssetBundle(Action nextAction) { nextAction ? nextAction() : InitScene(); }

// ---- pause and resume

void BaseScene::OnApplicationPause(bool paused) {
    // A resume with no pause before it is skipped once if G::isFirstLoaded is set, and that test
    // clears the flag. After a real pause the flag is not touched.
    bool wasPaused = std::exchange(applicationPaused, paused);
    if (paused) {
        pausedTime = world.realTime;
        Upstairs::impl->StopHeartbeat();
        ProcApplicationPause();
    } else if (wasPaused || !std::exchange(G::isFirstLoaded, false)) {
        Upstairs::impl->ResetHeartbeat();
        ProcApplicationResume();
    }
}

void BaseScene::ProcApplicationPause() {
    if (!G::isLockedCSS) Upstairs::impl->ResetServiceStatus();
}

void BaseScene::ProcApplicationResume() {
    if (pausedTime >= 0 && world.realTime > pausedTime + Constants::TIME_LIMIT_SCENE_TO_TITLE) return GotoTitleByResume();
    if (!G::isLockedCSS) ProcCheckServiceStatus();
}

void BaseScene::ProcCheckServiceStatus() {
    // With a retry popup already open, completes at once: no popups are closed and no new check is
    // made.
    if (Upstairs::impl->HasRetryConfirmPopup()) return ProcCheckServiceStatus_Complete();
    Upstairs::impl->CloseErrorPopups();
    engine::Ref<BaseScene> self = this;
    Upstairs::impl->CheckServiceStatusOnResume([self] {
        if (self) self->ProcCheckServiceStatus_Complete();
    });
}

// ---- leaving the scene

void BaseScene::GotoScene(Action go) {
    Upstairs::impl->CloseLoadingPopup();
    Upstairs::impl->OpenBlackScreen();
    StartRoutine(DoAfterDelay(0.1f, std::move(go)));
}

void BaseScene::GotoTitleByResume() {
    // Static, so the text outlives this scene and is shown when the next one calls OnInitEnd().
    notice = "@AD_0316";
    GotoScene(&SceneChanger::ChangeToTitle);
}

// Parameters are taken by value because a coroutine keeps copies of them across the wait;
// references could dangle by then.
engine::Routine BaseScene::DoAfterDelay(float seconds, Action action) {
    co_await Seconds{seconds};
    action();
}

void BaseScene::OpenNotice() {
    if (notice.empty()) return;
    Upstairs::impl->ShowNotice(notice, 2);
    // Cleared once shown, so later scenes do not repeat it.
    notice.clear();
}

}  // namespace pimlo
