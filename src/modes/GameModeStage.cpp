/*
 * Runs an adventure stage from its setup to its result panel. InitScene makes sure that there is
 * stage data before anything is built, and InitControls adds score, mission, car and HUD on top of
 * it. During the run the mission is fed with the elapsed time; at the end CountResult gathers
 * everything in Game::result. A win then goes through ReportClear and ShowClear, a loss through
 * OnDead.
 */
#include "modes/GameModeStage.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/services/AnalyticService.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "engine/text/Numbers.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "ingame_ui/tutorial/InGameTutorialFocusPosControl.h"
#include "modes/InGamePanelControl.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/counting/LapManager.h"
#include "modes/counting/MissionManager.h"
#include "modes/counting/ScoreManager.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"
#include "results/EndOfGame.h"
#include "results/adventure/PanelGameClearAdv.h"
#include "results/adventure/PanelGameFailStage.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Until;

DESCRIBE(GameModeStage) {}

void GameModeStage::Awake() {
    sceneType = TYPE_SCENE::GameAdventure;
    // InitControls and InitControls_OpenLoading read these two fields later, so a derived mode
    // gets other panels by setting them in its own Awake.
    hudPanel = TYPE_POPUP::gameUiStage;
    loadingPanel = TYPE_POPUP::gameLoadingStage;
    InitOnAwake(TYPE_GAME_MODE::adventure);
}

void GameModeStage::InitScene() {
    // Without a result no run has been prepared, so the stage data is made here and the run
    // becomes a trial. It has to happen first, because InitControls reads G::LOBBY_ADV->stage.
    if (!Game::result) {
        if (!G::LOBBY_ADV) G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
        G::LOBBY_ADV->InitStage(G::stageId);
        StartTrial(G::stageId);
    }
    GameModeBase::InitScene();
    BuildStage();
    AnalyticService::impl->TrackAdventurePlaying(G::stageId);
    TrackStart("KEY_1", engine::Format("ADV_{0}", G::stageId));
    if (InGameTutorialFocusPosControl::IsTutorialStage()) InGameTutorialFocusPosControl::Create().Init();
}

void GameModeStage::InitControls() {
    GameModeBase::InitControls();
    mgrScore = std::make_unique<ScoreManager>(*this);
    mgrMission = std::make_unique<MissionManager>(*this);
    mgrMission->Init(G::LOBBY_ADV->stage->mission.get());
    CreateCar(G::ME->car->mid);
    OpenHud(hudPanel);
    Preload();
}

void GameModeStage::InitControls_OpenLoading() { OpenLoading(PopupControl::OpenPopup<PanelGameLoadingBase>(loadingPanel)); }

void GameModeStage::UpdateGame() {
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::timeTotal, METHOD_MISSION_SCORE::reset, engine::RoundToInt(mgrLap->time));
}

// ---- end of the run

void GameModeStage::OnEvent_GameEnd(EGameEvent& e) {
    // Only full hearts count, and at most three: energy for two and a half hearts gives 2, energy
    // for five gives 3.
    const int hearts = ctlCar->ctlParam->energy->remains / EnergyParam::HEART_ONE;
    // Cuts off the fraction where UpdateGame rounds: 59.7 seconds are passed on as 60 during the
    // run, but as 59 here. Both values must be in place before CountResult asks for
    // mgrMission->Result().
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::timeTotal, METHOD_MISSION_SCORE::reset, int(mgrLap->time));
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::heartRemain, METHOD_MISSION_SCORE::reset, std::min(3, hearts));
    GameModeBase::OnEvent_GameEnd(e);
}

static int StarsFor(int score) {
    int star = 0;
    const std::vector<int>& limits = G::LOBBY_ADV->stage->starMission;
    for (std::size_t i = 0; i < std::min<std::size_t>(limits.size(), 3); ++i) {
        // The last limit reached decides, so the limits have to be in ascending order. With 100,
        // 200 and 300, a score of 250 gives 2 stars. An empty list gives none, and limits after
        // the third are ignored.
        if (score >= limits[i]) star = int(i) + 1;
    }
    return star;
}

void GameModeStage::CountResult(float time) {
    // Has to come first, since the stars are worked out from the score in the result.
    FillResult(time);
    DGameResult& result = *Game::result;
    result.star = StarsFor(result.score());
    result.mission = mgrMission->Result();
    AnalyticService::impl->TrackAdventureClear(G::stageId, isClear, result.score(), int(result.time * 1000), result.star, result.mission);
}

void GameModeStage::OnClear() {
    // Stops the updates, so the lap time stands still from here on.
    Game::isReady = false;
    ReportClear(mgrLap->time);
    StartFreeRoutine(StartClearGFX());
}

void GameModeStage::ReportClear(float time) {
    ctlBaseUI->ToggleCarControls(false);
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Clear, false);
    // The result is complete before the event and the request go out.
    CountResult(time);
    G::DispatchEvent(EventCreator::InGameClear());
    if (!isTrial) return RequestAdventureClear::Request();
    // A trial is not reported, so an empty answer is put in place; otherwise ShowClear would wait
    // forever.
    RequestAdventureClear::response = std::make_shared<engine::JsonValue>();
}

engine::Routine GameModeStage::StartClearGFX() {
    // The request was already sent in ReportClear, so the answer can arrive during the
    // celebration.
    co_await Celebrate();
    co_await ShowClear();
}

engine::Routine GameModeStage::ShowClear() {
    StopRecording({{"chapter", std::to_string(G::LOBBY_ADV->stage->chapterNo)}});
    co_await Until([&] { return RequestAdventureClear::response != nullptr; });
    if (auto* panel = InGamePanelControl::OpenPanel<PanelGameClearAdv>(TYPE_POPUP::gameClearStage))
        panel->Init(*RequestAdventureClear::response);
}

void GameModeStage::OnDead() {
    GameModeBase::OnDead();
    Game::isReady = false;
    ctlBaseUI->ToggleCarControls(false);
    CountResult(mgrLap->time);
    StopRecording({{"chapter", std::to_string(G::LOBBY_ADV->stage->chapterNo)}});
    // The answer may come when the mode is gone. The reference is then null and no panel is
    // opened.
    const auto show = [self = engine::Ref(this)](bool, bool retry, int coin, const engine::JsonValue* reply) {
        auto* panel = self ? InGamePanelControl::OpenPanel<PanelGameFailStage>(TYPE_POPUP::gameFailStage) : nullptr;
        if (panel)
            panel->Init(retry && Game::gameMode != TYPE_GAME_MODE::adventureBoss, coin, reply);  // boss stages offer no immediate retry
    };
    // A trial skips the server and shows the coins of the local result, without a retry.
    isTrial ? show(false, false, Game::result->coin, nullptr) : RequestAdventureFail::RequestInfo(show);
}

}  // namespace pimlo
