/*
 * Runs one stage of a chapter, from the lobby's data to the result panel. InitScene() makes sure
 * that G::LOBBY_CRA and its stage exist, and the rest of the code relies on them for reports and
 * labels. Driving and start-up are built from the blocks of GameModeBase. Both endings go through
 * CountResult(), which has to fill Game::result before the recording is stopped or a result panel
 * opens. After a win the celebration and the server request run side by side, and the panel waits
 * for both.
 */
#include "modes/GameModeCrazy.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/services/AnalyticService.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "modes/InGamePanelControl.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/counting/LapManager.h"
#include "modes/counting/MissionManager.h"
#include "modes/counting/ScoreManager.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DGameResult.h"
#include "results/EndOfGame.h"
#include "results/crazy/PanelGameClearCrazy.h"
#include "results/crazy/PanelGameFailCrazy.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Until;

DESCRIBE(GameModeCrazy) {}

// TrialTrack() compares the thousands: a stage id of 49017 is kept, while 50001 belongs to another
// mode and is replaced by 49001.
static constexpr int FIRST_TRACK = 49001;  // of the first chapter

void GameModeCrazy::Awake() {
    sceneType = TYPE_SCENE::GameCrazy;
    InitOnAwake(TYPE_GAME_MODE::crazy);
}

void GameModeCrazy::InitScene() {
    // A missing result means that no server has started this run. The chapter made up here needs a
    // stage too, because OnDead() reads its id.
    if (!Game::result) {
        const int track = TrialTrack(FIRST_TRACK);
        G::LOBBY_CRA = std::make_shared<DCrazyLobby>();
        G::LOBBY_CRA->id = 1;
        G::LOBBY_CRA->stageLimit = 4;
        G::LOBBY_CRA->UpdateInfo();
        G::LOBBY_CRA->stage = std::make_shared<DCrazyStage>(track);
        StartTrial(track);
    }
    GameModeBase::InitScene();
    BuildStage();
    const DCrazyLobby& chapter = *G::LOBBY_CRA;
    AnalyticService::impl->TrackCrazyPlaying(chapter.id, chapter.stageToClear);
    // Chapter 2 with stage 3 to clear is labelled "CRA_2_3".
    TrackStart("KEY_2", engine::Format("CRA_{0}_{1}", chapter.id, chapter.stageToClear));
}

// The order counts: the HUD reads the car, and Preload() comes last because it may open the
// loading panel at once.
void GameModeCrazy::InitControls() {
    GameModeBase::InitControls();
    mgrScore = std::make_unique<ScoreManager>(*this);
    mgrMission = std::make_unique<MissionManager>(*this);
    CreateCar(G::ME->car->mid);
    OpenHud(TYPE_POPUP::gameUiCrazy);
    Preload();
}

void GameModeCrazy::InitControls_OpenLoading() { OpenLoading(PopupControl::OpenPopup<PanelGameLoadingBase>(TYPE_POPUP::gameLoadingCrazy)); }

// ---- end of the run

void GameModeCrazy::CountResult() {
    // Stops CanUpdatingStatus(), so the lap time no longer changes while the result is taken.
    Game::isReady = false;
    ctlBaseUI->ToggleCarControls(false);
    FillResult(mgrLap->time);
    const DGameResult& result = *Game::result;
    const DCrazyLobby& chapter = *G::LOBBY_CRA;
    // Reads score and time from the result, so it must follow FillResult(). The time is sent in
    // whole milliseconds: 62.5 seconds become 62500.
    AnalyticService::impl->TrackCrazyClear(chapter.id, chapter.stageToClear, isClear, result.score(), int(result.time * 1000));
}

// Hides the function of the base class to add the chapter and stage, such as "2-3", to the common
// labels.
void GameModeCrazy::StopRecording() const {
    GameModeBase::StopRecording({{"crazy", engine::Format("{0}-{1}", G::LOBBY_CRA->id, G::LOBBY_CRA->stageToClear)}});
}

void GameModeCrazy::OnClear() {
    G::DispatchEvent(EventCreator::InGameClear());
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Clear, false);
    // Comes before the celebration, whose bonus events depend on the final score.
    CountResult();
    // A trial gets an empty reply at once, so the wait in StartClearGFX() ends immediately.
    if (isTrial)
        RequestCrazyClear::response = std::make_shared<engine::JsonValue>();
    else
        RequestCrazyClear::RequestInfo();
    StartFreeRoutine(StartClearGFX());
}

engine::Routine GameModeCrazy::StartClearGFX() {
    co_await Celebrate();
    // Stopped only now, so that the celebration is still in the video.
    StopRecording();
    // If the reply came during the celebration, the panel opens without further delay.
    co_await Until([&] { return RequestCrazyClear::response != nullptr; });
    if (auto* panel = InGamePanelControl::OpenPanel<PanelGameClearCrazy>(TYPE_POPUP::gameClearCrazy))
        panel->Init(*RequestCrazyClear::response);
}

void GameModeCrazy::OnDead() {
    GameModeBase::OnDead();
    DCrazyLobby::IsCrazyFailed = true;
    DCrazyLobby::FailedCrazyID = G::LOBBY_CRA->stage->id;
    CountResult();
    StopRecording();
    // Captures nothing, so a late reply doesn't touch this object. It also serves trials, which
    // call it directly with an empty reply.
    const auto show = [](const engine::JsonValue& reply) {
        PopupControl::ToggleMiniLoadingPopup(false);
        if (auto* panel = InGamePanelControl::OpenPanel<PanelGameFailCrazy>(TYPE_POPUP::gameFailCrazy)) panel->Init(reply);
    };
    isTrial ? show({}) : CrazyFailInfoRequest::Request(show);
}

}  // namespace pimlo
