#include "startup/scenes/SceneTutorial.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "data/storage/UserStorage.h"
#include "engine/platform/Application.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/records/DAdventureLobby.h"
#include "net/records/DUserMe.h"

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

void SceneTutorial::OnSuccess_Request(const JsonValue& reply) {
    if (!G::LOBBY_ADV) G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->InitStage(1);
    DAdventureStage& stage = *G::LOBBY_ADV->stage;
    stage.UpdateByJson(reply["stage"]);
    if (!stage.map) return OnError_Request(TYPE_ERROR_MSG::server);

    Upstairs::impl->ToggleMiniLoading(false);
    Game::InitData(stage.map, stage.heart, reply);
    UserStorage::Game::lastPlayedStageId = G::stageId;
    if (G::ME) {
        G::ME->totalStarBeforAdv = G::ME->totalStar;
        G::ME->chapterIdBeforAdv = G::chapterId;
        G::ME->missionClearBeforeAdv = {stage.mission && stage.mission->isClear};
    }
    Game::gameMode = TYPE_GAME_MODE::adventure;
    SceneChanger::ChangeToGameLoading();
}

}  // namespace pimlo
