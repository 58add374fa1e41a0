/*
 * Runs a race against ghosts, either in a league (vs5) or as a duel, and the type of the race
 * selects the reports, requests and panels. The ghosts are loaded next to the player's car, and
 * the race starts for all of them in the same call. Winning and losing both lead to EndRace(),
 * which ranks the player, fills Game::result, reports it and asks the server for the reply.
 * ShowRaceResult() then opens the panel when the reply is there and the driver's reaction has been
 * seen. G::LOBBY_RAC and its stage must be set before anything here asks for the race.
 */
#include "modes/GameModeRace.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AnalyticService.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "ingame_ui/hud/PanelGameUiRace.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "modes/InGamePanelControl.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/counting/LapManager.h"
#include "modes/counting/MissionManager.h"
#include "modes/counting/ScoreManager.h"
#include "modes/ghost/GhostManager.h"
#include "modes/ghost/GhostRecorder.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "results/EndOfGame.h"
#include "results/races/PanelGameResultRace.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Until;
using engine::world;

DESCRIBE(GameModeRace) {}

// Trials accept stage ids from 50000 to 50999; any other id falls back to this one.
static constexpr int FIRST_TRACK = 50001;

// Dereferences lobby and stage without a test, so in a trial ChooseTrial() has to run first.
static const DRaceStage& Race() { return *G::LOBBY_RAC->stage; }
static bool IsLeague() { return Race().type == TYPE_PVP::vs5; }

void GameModeRace::Awake() {
    sceneType = TYPE_SCENE::GameRace;
    InitOnAwake(TYPE_GAME_MODE::race);
}

/// Prepares a trial run: a race without opponents, unless one is already selected.
static void ChooseTrial(int track) {
    // A lobby without a stage is replaced as a whole, since Race() needs both.
    if (G::LOBBY_RAC && G::LOBBY_RAC->stage) return;
    G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    G::LOBBY_RAC->stage = std::make_shared<DRaceStage>();
    G::LOBBY_RAC->stage->id = track;
    // With this type a trial takes the league's path everywhere, including its panels.
    G::LOBBY_RAC->stage->type = TYPE_PVP::vs5;
}

void GameModeRace::InitScene() {
    if (!Game::result) {
        const int track = TrialTrack(FIRST_TRACK);
        ChooseTrial(track);
        StartTrial(track);
    }
    GameModeBase::InitScene();
    BuildStage();
    const DRaceStage& race = Race();
    if (IsLeague()) {
        AnalyticService::impl->TrackRace5Playing(race.leagueId, race.id);
        // Race 12 of league 4 is labelled "RAC5_4_12". Duels use the name of their type in place
        // of the league.
        TrackStart("KEY_3", engine::Format("RAC5_{0}_{1}", race.leagueId, race.id));
    } else {
        AnalyticService::impl->TrackRace2Playing(int(race.type), race.id);
        TrackStart("", engine::Format("RAC2_{0}_{1}", engine::EnumName(race.type), race.id));
    }
}

// OpenHud() can't be used here, because this HUD also takes the ghosts' cars. So the ghost manager
// must be initialised before the HUD, and the player's car before UseHud().
void GameModeRace::InitControls() {
    GameModeBase::InitControls();
    mgrScore = std::make_unique<ScoreManager>(*this);
    mgrMission = std::make_unique<MissionManager>(*this);
    CreateCar(G::ME->car->mid);
    mgrGhost = &Owner().Add<GhostManager>();
    mgrGhost->Init(*this);
    auto* hud = PopupControl::OpenPopup<PanelGameUiRace>(TYPE_POPUP::gameUiRace);
    hud->Init(*this, mgrGhost->userCars);
    UseHud(*hud);
    mgrGhost->CreateRoadPathManager(roadPath);
    Preload();
}

/// The panel presents the opponents, so it stays open until the player continues.
void GameModeRace::InitControls_OpenLoading() {
    OpenLoading(PopupControl::OpenPopup<PanelGameLoadingBase>(IsLeague() ? TYPE_POPUP::gameLoadingRace5 : TYPE_POPUP::gameLoadingRace2),
                false);
}

bool GameModeRace::StartGame() {
    // Without this test the ghosts would be started again on each call, because StartCar() guards
    // only the car and the track.
    if (isStarted) return true;
    // The car is checked here although StartCar() checks it too: if the ghosts were started and
    // StartCar() then refused, the next call would start them a second time.
    if (!ctlCar || !ctlCar->isLoaded || !mgrGhost->IsLoaded()) return false;
    mgrGhost->StartRace(roadPath, Game::gameMode);
    return StartCar();
}

// ---- end of the run. A player who doesn't finish is ranked last

void GameModeRace::OnClear() { EndRace(); }

// EndRun() has already set isClear to false, which is how EndRace() tells the two endings apart.
void GameModeRace::OnDead() {
    GameModeBase::OnDead();
    EndRace();
}

void GameModeRace::EndRace() {
    constexpr int podium = 3;
    Game::isReady = false;
    ctlBaseUI->ToggleCarControls(false);
    DGameResult& result = *Game::result;
    // If 2 ghosts have finished before the player, the rank is 3. A player who gave up against 4
    // ghosts gets 5, however many of them have finished.
    result.rank = 1 + (isClear ? mgrGhost->Finished() : Race().ghostMax);
    const bool isRecorded = isClear && ctlCar->ghostRec && ctlCar->ghostRec->isAvailable;
    // Has to be read before FillResult(), which clears the recorder. Only a finished run sends a
    // ghost; otherwise the field is emptied.
    result.ghost = isRecorded ? ctlCar->ghostRec->GetGhostData() : "";
    FillResult(mgrLap->time);
    // Needs the rank from above: the driver cheers for ranks 1 to 3 and cries for the others.
    ctlCar->bodyAnim->ForcePlay(result.rank <= podium ? TYPE_CAR_BODY_EXTRA_ANIM::Clear : TYPE_CAR_BODY_EXTRA_ANIM::Cry, false);
    constexpr float look = 1.6f;  // seconds in which one sees how the driver takes it
    // The earliest moment for the result panel. After a defeat there is no extra wait.
    resultTime = world.time + (isClear ? look : 0);
    TellResult();
    G::DispatchEvent(EventCreator::InGameClear());
    // Trials skip the server and show the panel with an empty reply.
    if (!isTrial) return ReportResult();
    StartFreeRoutine(ShowRaceResult({}));
}

// Called after FillResult(), whose score and time it reports. Stopping the recording here needs
// the filled result as well.
void GameModeRace::TellResult() const {
    const DRaceStage& race = Race();
    const DGameResult& result = *Game::result;
    const int milliseconds = int(result.time * 1000);
    AnalyticServiceImpl& analytics = *AnalyticService::impl;
    IsLeague() ? analytics.TrackRace5Clear(race.leagueId, race.id, isClear, result.score(), milliseconds, result.rank)
               : analytics.TrackRace2Clear(int(race.type), race.id, isClear, result.score(), milliseconds, result.rank, race.turn);
    StopRecording();
}

void GameModeRace::ReportResult() {
    // The reply may arrive when this mode no longer exists. The loading popup is closed in any
    // case, but the panel is shown only if the mode is still there.
    const auto show = [self = engine::Ref(this)](const engine::JsonValue& reply) {
        PopupControl::ToggleMiniLoadingPopup(false);
        if (self) self->StartFreeRoutine(self->ShowRaceResult(reply));
    };
    // On an error there is no reply to show, so the player returns to the race lobby without a
    // result panel. It uses nothing of this object.
    const auto leave = [](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
    };
    IsLeague() ? RequestRace5Clear::Request(show, leave) : RequestRace2Clear::Request(show, leave);
}

// The reply is taken by value, because the routine outlives the callback that passes it; a
// reference could dangle after the wait.
engine::Routine GameModeRace::ShowRaceResult(engine::JsonValue reply) {
    using enum TYPE_POPUP;
    // The later of two moments counts: after a win, a reply after 0.5 seconds waits another 1.1,
    // and one after 2 seconds is shown at once.
    co_await Until([this] { return world.time >= resultTime; });
    const int rank = Game::result->rank;
    // Rank 3 is a success in a league, while rank 2 in a duel is a defeat. The panel also gets
    // isClear, since the rank alone doesn't tell whether the player finished.
    const TYPE_POPUP type = IsLeague() ? (rank <= 3 ? gameClearRace5 : gameFailRace5) : (rank == 1 ? gameClearRace2 : gameFailRace2);
    if (auto* panel = InGamePanelControl::OpenPanel<PanelGameResultRace>(type)) panel->Init(reply, isClear);
}

// Runs when a result panel has opened over the screen. The ghosts go first, while the track and
// the player's car still exist.
void GameModeRace::DestroyStage() {
    mgrGhost->DestroyAllGhost();
    GameModeBase::DestroyStage();
}

}  // namespace pimlo
