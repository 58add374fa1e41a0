/*
 * Requests the tutorial stage from the server and hands the reply to EnterStage, which prepares
 * the run and changes to the game. The small loading sign is switched on before the request;
 * OnError_Request switches it off after an error, and EnterStage does so once the reply has proved
 * usable.
 */
#include "startup/scenes/SceneTutorial.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "engine/platform/Application.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "startup/scenes/StageStart.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(SceneTutorial) {}

void SceneTutorial::Awake() {
    G::Init();
    sceneType = TYPE_SCENE::Tutorial;
    engine::Application::SetScreenSleep(engine::Application::NEVER_SLEEP);
    CheckAssetBundle(nullptr);
}

void SceneTutorial::InitScene() {
    BaseScene::InitScene();
    StartTutorial();
}

void SceneTutorial::StartTutorial() {
    Upstairs::impl->ToggleMiniLoading(true);
    DRequestParam parameters;
    parameters.Add("stage", Game::tutorialStageId);
    parameters.Add("boost", "000");
    // The reply can arrive after the scene is gone, so the callbacks hold a Ref and test it before
    // each use.
    engine::Ref<SceneTutorial> self = this;
    GSApi::impl->StartAdventureMode(
        false, parameters,
        [self](const JsonValue& reply) {
            if (self) self->OnSuccess_Request(reply);
        },
        [self](TYPE_ERROR_MSG error) {
            if (self) self->OnError_Request(error);
        });
}

void SceneTutorial::OnError_Request(TYPE_ERROR_MSG) {
    Upstairs::impl->ToggleMiniLoading(false);
    SceneChanger::ChangeToTitle();
}

void SceneTutorial::OnSuccess_Request(const JsonValue& reply) { EnterStage(1, reply); }

}  // namespace pimlo
