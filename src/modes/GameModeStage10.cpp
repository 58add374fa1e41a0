#include "modes/GameModeStage10.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/TYPE_POPUP.h"
#include "core/events/EventCreator.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "hazards/bosses/BossClearActor.h"
#include "hazards/bosses/BossControl.h"
#include "ingame_ui/hud/PanelGameUiStage10.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/counting/LapManager.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::FrameEnd;
using engine::Seconds;
using engine::Until;

DESCRIBE(GameModeStage10) {}

void GameModeStage10::Awake() {
    sceneType = TYPE_SCENE::GameAdventure;
    hudPanel = TYPE_POPUP::gameUiStage10;
    loadingPanel = TYPE_POPUP::gameLoadingStage10;
    InitOnAwake(TYPE_GAME_MODE::adventureBoss);
}

void GameModeStage10::InitScene() {
    using enum PimloEventType;
    GameModeStage::InitScene();
    G::ED->AddEventListener(CRASH_FINISH_ATTACK_TO_BOSS, this, &GameModeStage10::OnCrashFinishAttackToBoss);
    G::ED->AddEventListener(START_FINISH_ATTACK_TO_BOSS, this, &GameModeStage10::OnStartFinishAttackToBoss);
    G::ED->AddEventListener(END_BOSS_CLEAR_ACT, this, &GameModeStage10::OnEndBossClearAct);
}

// ---- the boss enters

/// `boss` stays null if the map is damaged. The stage can be played then, but not won.
void GameModeStage10::InitControls_OpenLoading() {
    boss = mgrTrack->Boss();
    if (boss) {
        if (auto* hud = dynamic_cast<PanelGameUiStage10*>(ctlBaseUI.Get())) hud->SetBoss(*boss);
        clearActor = Owner().Get<BossClearActor>();
        if (clearActor) clearActor->Init(*boss, *ctlCamera, *ctlBaseUI);
        ctlCamera->SetFollowTarget(&boss->Owner(), TYPE_CAMERA_TARGET::boss);
        ctlCamera->StartZoomIn(false);
        boss->Hide();
    }
    GameModeStage::InitControls_OpenLoading();
}

void GameModeStage10::InitGame() {
    if (!boss) return GameModeStage::InitGame();
    mgrTrack->UpdateWeather();
    boss->Owner().SetActive(true);
    boss->StartIntro();
    StartFreeRoutine(WaitBossReady());
}

engine::Routine GameModeStage10::WaitBossReady() {
    co_await FrameEnd{};
    co_await Until([&] { return boss->IsEntered(); });
    co_await Seconds{0.3f};
    ctlCamera->SetFollowTarget(mgrTrack->StartSignTransform(), TYPE_CAMERA_TARGET::actor);
    startCountDown = true;
}

// ---- the fight

void GameModeStage10::UpdateGame() {
    if (!startFinishAttackToBoss) GameModeStage::UpdateGame();
    if (boss && !boss->IsDead()) boss->RotateTo(ctlCar->Position());
}

/// Ends the run at once, before anything can still hurt the car.
void GameModeStage10::OnCrashFinishAttackToBoss(EGameEvent&) {
    BeginTheEnd();
    ctlCar->isFinish = true;
    G::DispatchEvent(EventCreator::GameEndEvent(ctlCar->Position(), false));
}

/// Takes the time of the run when the final blow starts, or when it hits if it was a missile, which is not announced.
void GameModeStage10::BeginTheEnd() {
    if (std::exchange(startFinishAttackToBoss, true)) return;
    clearTime = int(mgrLap->time);
    ctlBaseUI->HoldTime(true);
}

/// If the car dies during the final blow, the fight goes on and the time counts again.
void GameModeStage10::BeginRevive() {
    GameModeStage::BeginRevive();
    startFinishAttackToBoss = false;
    ctlBaseUI->HoldTime(false);
    if (clearActor) clearActor->StopSlowMode();
}

void GameModeStage10::ProcCheckServiceStatus_Complete() {
    const bool isFighting = boss && boss->IsEntered();
    if (isFighting && !startFinishAttackToBoss) return GameModeStage::ProcCheckServiceStatus_Complete();
    Game::becamePaused = false;
    if (isFighting) Game::isPaused = false;  // the final blow is not interrupted by the pause panel
}

// ---- end of the run

void GameModeStage10::OnEvent_GameEnd(EGameEvent& e) {
    mgrLap->time = float(clearTime);
    GameModeStage::OnEvent_GameEnd(e);
}

/// Ends the slow motion of the last blow, and leaves out the show: the boss may still fall, to a missile or to a car without energy.
void GameModeStage10::OnDead() {
    if (clearActor) engine::world.DestroyNow(*clearActor);
    GameModeStage::OnDead();
}

/// Leaves Game::isReady set, unlike other stages, because the boss still has to fall.
void GameModeStage10::OnClear() { ReportClear(float(clearTime)); }

void GameModeStage10::OnEndBossClearAct(EGameEvent&) {
    if (isClear) StartFreeRoutine(StartClearGFX());
}

engine::Routine GameModeStage10::StartClearGFX() {
    Game::isReady = false;
    ShowBanner();
    co_await Seconds{2};
    co_await ShowClear();
}

}  // namespace pimlo
