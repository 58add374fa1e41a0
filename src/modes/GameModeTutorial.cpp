/*
 * Runs the tutorial stage, whose data comes from the server instead of the lobby. InitScene sends
 * the request and returns; InitScene_Complete takes the answer and loads the map, and the stage is
 * not built until that map has arrived. At the end a death is treated like a success: OnDead
 * passes on to OnClear, which starts the celebration and then leads to the title.
 */
#include "modes/GameModeTutorial.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "engine/template/Describe.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "modes/car/CarActor.h"
#include "modes/counting/MissionManager.h"
#include "modes/counting/ScoreManager.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/records/people/DCar.h"
#include "net/records/runs/DAdventureStage.h"
#include "ui/PopupControl.h"
#include "world/track/builders/BuilderNormalTrack.h"

namespace pimlo {

DESCRIBE(GameModeTutorial) {}

void GameModeTutorial::Awake() {
    sceneType = TYPE_SCENE::GameAdventure;
    InitOnAwake(TYPE_GAME_MODE::tutorial);
}

void GameModeTutorial::InitScene() {
    GameModeBase::InitScene();
    G::stageId = Game::tutorialStageId;
    // Made before the branch below, because InitControls needs the car's mid with or without a
    // server.
    tutorialCar = std::make_shared<DCar>(G::TUTORIAL_CAR_PID, true);
    if (G::API_HOST.empty()) {  // not signed in: the scene was opened by itself
        StartTrial(G::stageId);
        return BuildStage();
    }
    Upstairs::impl->ToggleMiniLoading(true);
    DRequestParam rp;
    rp.Add("car", G::TUTORIAL_CAR_PID);
    GSApi::impl->StartAdventureMode(
        true, rp,
        [self = engine::Ref(this)](const engine::JsonValue& reply) {
            // The mode may be gone by the time the answer comes, so the reference is checked
            // first.
            if (self) self->InitScene_Complete(reply);
        },
        [](TYPE_ERROR_MSG) {
            // Uses nothing of the mode, so it works even if the mode no longer exists. The loading
            // sign has to be taken away here too, since InitScene_Complete does not run after an
            // error.
            Upstairs::impl->ToggleMiniLoading(false);
            SceneChanger::ChangeToSplash();
        });
}

void GameModeTutorial::InitScene_Complete(const engine::JsonValue& reply) {
    DAdventureStage stage;
    stage.id = Game::tutorialStageId;
    stage.UpdateByJson(reply["stage"]);
    // Must come before LoadMapData, which is given Game::map.
    Game::InitData(stage.map, stage.heart, reply);
    Upstairs::impl->ToggleMiniLoading(false);
    Owner().Add<BuilderNormalTrack>().LoadMapData(Game::map,
                                                  [self = engine::Ref(this)](std::vector<std::string> records, std::string text) {
                                                      if (!self) return;
                                                      G::mapDataList = std::move(records);
                                                      G::mapData = std::move(text);
                                                      // Building starts only now that both forms of the
                                                      // map data are stored in G.
                                                      self->BuildStage();
                                                  });
}

void GameModeTutorial::InitControls() {
    GameModeBase::InitControls();
    mgrScore = std::make_unique<ScoreManager>(*this);
    mgrMission = std::make_unique<MissionManager>(*this);
    CreateCar(tutorialCar->mid);
    ctlBaseUI = PopupControl::OpenPopup<PanelGameUiBase>(TYPE_POPUP::gameUiTutorial);
    ctlBaseUI->Init(*this);
    // Opens the loading panel directly, where GameModeStage calls Preload.
    InitControls_OpenLoading();
}

void GameModeTutorial::InitControls_OpenLoading() {
    OpenLoading(PopupControl::OpenPopup<PanelGameLoadingBase>(TYPE_POPUP::gameLoadingTutorial));
}

/// Shows the hearts and the button of the car's ability only now.
bool GameModeTutorial::StartGame() {
    if (isStarted) return true;
    // If the car cannot start yet, isStarted stays false and the next update tries again. Once it
    // is set, the check above keeps UseHud from running a second time.
    if (StartCar()) UseHud(*ctlBaseUI);
    return isStarted;
}

// ---- end of the run

void GameModeTutorial::OnEvent_GameEnd(EGameEvent&) {
    ctlCar->OnGameOver(true);
    EndRun(true);
}

void GameModeTutorial::OnDead() {
    // The failure event still goes out before the run is turned into a success.
    GameModeBase::OnDead();
    OnClear();
}

void GameModeTutorial::OnClear() {
    // Stops the updates and with them the lap time during the celebration.
    Game::isReady = false;
    isClear = true;
    ctlBaseUI->ToggleCarControls(false);
    StartFreeRoutine(StartClearGFX());
}

engine::Routine GameModeTutorial::StartClearGFX() {
    co_await Celebrate();
    SceneChanger::ChangeToTitle();
}

}  // namespace pimlo
