// GameModeBase: from the start of the race to its end.
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/services/RecordService.h"
#include "core/services/Upstairs.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "hazards/abilities/AbilityManager.h"
#include "hazards/signs/GameTutorialInfo.h"
#include "ingame_ui/hud/BtnJump.h"
#include "ingame_ui/hud/BtnSkill.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "modes/GameModeBase.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/counting/LapManager.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/start/CounterBase.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using engine::world;

// ---- each frame

bool GameModeBase::CanUpdatingStatus() {
    // The order matters, because this is more than a query: StartGame() starts the race. It is
    // reached only when the game is unpaused, loaded and ready, and the car is asked about its
    // state only once the race is running.
    return !Game::isPaused && isStageLoaded && Game::isReady && StartGame() && IsActorReady() && !IsActorDead();
}

// While the game is paused, not ready or the car is dead, the first line stops everything below,
// so neither the time nor the mode advances.
void GameModeBase::Update() {
    if (!CanUpdatingStatus()) return;
    // Pause when the window has lost the focus.
    if (ctlCar && ctlBaseUI && !hasEnded && !engine::Window::HasFocus()) ctlBaseUI->OnClickPause();
    // This sum is the time that the modes pass to FillResult(). Pauses and countdowns add nothing
    // to it.
    mgrLap->time += Game::DeltaTime();
    UpdateGame();
    // Tested after UpdateGame(), so the alert reflects the energy of this frame and goes away by
    // itself when energy is gained.
    if (ctlBaseUI && ctlCar) ctlBaseUI->ToggleEnergyEmptyAlert(ctlCar->ctlParam->energy->remains == 0);
}

// Runs without end next to Update(). Since CanUpdatingStatus() can call StartGame(), a race may
// also be started from here, which is why StartGame() has to tolerate repeated calls.
engine::Routine GameModeBase::RefreshStatus() {
    for (;;) {
        if (startUpdatingStatus && CanUpdatingStatus()) UpdateStatus();
        co_await Seconds{0.1f};
    }
}

// Setting isReady and clearing isPaused opens the way for CanUpdatingStatus(), and with it for the
// actual start of the race in StartGame().
void GameModeBase::OnEvent_GameStart(EGameEvent&) {
    Game::isReady = true;
    Game::isPaused = false;
    startUpdatingStatus = true;
    if (Game::gameMode != TYPE_GAME_MODE::raceReplay) RecordService::impl->Start();
    // If the application went to the background during the countdown, becamePaused is still set.
    // The pause is then made up for here, unless the panel is open already.
    if (Game::becamePaused && ctlBaseUI && !ctlBaseUI->IsOpenedPausePanel()) ctlBaseUI->OnClickPause();
}

void GameModeBase::OnEvent_GamePause(EGameEvent&) { RecordService::impl->Pause(); }

void GameModeBase::OnEvent_GameResume(EGameEvent&) {
    RecordService::impl->Resume();
    Game::isPaused = false;
}

void GameModeBase::OnUIEvent_ChangeGameQuality(EUIEvent& e) { G::gameQuality = e.quality; }

/// Operates the controls for the player when a tutorial asks for it.
void GameModeBase::OnEvent_TutorialAction(ETutorialEvent& e) {
    using enum TYPE_GAME_TUTORIAL_ACTION;
    switch (e.actionType) {
        case clickAction:
            // A jump gets true and then false, like a button pressed and released at once. The
            // skill button below needs only the first.
            ctlBaseUI->btnJump->FireAction(true);
            ctlBaseUI->btnJump->FireAction(false);
            break;
        case clickFever:
            ctlBaseUI->btnSkill->FireAction(true);
            break;
        case chargeFever:
            ctlCar->mgrAbility->SetFullCharge();
            // Shows the full charge at once instead of at the next periodic refresh.
            UpdateStatus();
            break;
        case resetJump:
            ctlBaseUI->btnJump->Reset();
            break;
        case none:
            break;
    }
}

// ---- application in the background

void GameModeBase::ProcApplicationPause() {
    // isPaused halts the game now, while becamePaused remembers that the player is owed a pause
    // panel after the return. It stays set until the panel is dealt with or there turns out to be
    // nothing to pause.
    Upstairs::impl->ResetServiceStatus();
    world.timeScale = 0;
    Game::isPaused = true;
    Game::becamePaused = true;
    // Only counters of a race already under way are hidden. The countdown before the first start
    // is left as it is.
    if (isStarted && Game::isReady) HideAllStartCounter();
}

// After more than the time limit the player is sent to the title; at exactly the limit or below,
// the service check runs. A negative pausedTime also leads to the check.
void GameModeBase::ProcApplicationResume() {
    world.timeScale = 1;
    pausedTime >= 0 && world.realTime > pausedTime + Constants::TIME_LIMIT_GAME_TO_TITLE ? GotoTitleByResume() : ProcCheckServiceStatus();
}

void GameModeBase::ProcCheckServiceStatus_Complete() {
    // The service check may answer late, when the pause panel is open or has been closed again.
    const bool hasPause = !Game::becamePaused || (ctlBaseUI && ctlBaseUI->IsOpenedPausePanel());
    // Nothing is left to do if no pause is owed or the panel is already open. After the end of the
    // run the flags below are reset in any case.
    if (hasPause && !hasEnded) return;
    if (Game::isReady && isStarted) {
        // With a tutorial open or the car dead, becamePaused stays set on purpose:
        // ProcBatteryRevive() looks at it after the revival and opens the panel then.
        if (!InGameTutorialControl::IsOpen() && !IsActorDead()) OpenPauseOwed();
        return;
    }
    // There is nothing to pause before the start and after the end. While the car is dying, OnDeadYield() controls isPaused.
    Game::becamePaused = false;
    // OnDeadYield() has cleared isReady, so this leaves its pause untouched while the car is
    // dying.
    if (Game::isReady || hasEnded) Game::isPaused = false;
}

// If the panel opens, the run goes on from there. If it can't, the debt is cancelled and the ready
// event is sent, since otherwise the run would stay halted with nothing on the screen to continue
// it.
void GameModeBase::OpenPauseOwed() {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::game);
    if (ctlBaseUI && ctlBaseUI->OpenPausePanel()) return;
    Game::becamePaused = false;
    G::DispatchEvent(EventCreator::GameReadyEvent(false));
}

// ---- death and revival

void GameModeBase::CalmHud() {
    if (!ctlBaseUI) return;
    ctlBaseUI->HideItemAlert();
    ctlBaseUI->ToggleEnergyEmptyAlert(false);
}

void GameModeBase::OnEvent_GameOver(EGameEvent& e) {
    // Done for each kind of game over, because the periodic checks that would switch the energy
    // alert off stop once the car is dead.
    CalmHud();
    switch (e.gameoverType) {
        case TYPE_GAMEOVER::hitWall:
            ShakeCamera(0.5f, true);
            [[fallthrough]];
        case TYPE_GAMEOVER::wrongRoad:
        case TYPE_GAMEOVER::falling:
        case TYPE_GAMEOVER::instanceDeath:
            ctlCar->Explosion();
            // These four kinds show the wreck for 1.5 seconds before the run ends. The default
            // case ends it at once.
            StartFreeRoutine(OnDeadYield(1.5f));
            break;
        default:
            EndRun(false);
    }
}

// isReady stays false after the wait, so clearing isPaused doesn't let the game advance again. If
// the player leaves the run during the wait, EndRun() has already been called and the call here
// has no effect.
engine::Routine GameModeBase::OnDeadYield(float seconds) {
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Cry, false);
    Game::isReady = false;
    Game::isPaused = true;
    co_await Seconds{seconds};
    Game::isPaused = false;
    EndRun(false);
}

void GameModeBase::EndRun(bool clear) {
    // The flag is set before OnClear() or OnDead() runs, so even a call from inside them returns
    // here. isClear follows before them as well, because they build the result from it.
    if (std::exchange(hasEnded, true)) return;
    isClear = clear;
    clear ? OnClear() : OnDead();
}

void GameModeBase::OnDead() { G::DispatchEvent(EventCreator::InGameFail()); }

// Common to both ways of reviving. It leaves isReady alone and only pauses; the caller has to see
// to it that the game goes on. The HUD must exist.
void GameModeBase::BeginRevive() {
    CalmHud();
    ctlBaseUI->btnJump->Reset();
    Game::isPaused = true;
}

void GameModeBase::OnEvent_BatteryRevive(EGameEvent&) { StartFreeRoutine(ProcBatteryRevive()); }

engine::Routine GameModeBase::ProcBatteryRevive() {
    // Must come before the pause, as the periodic refresh does nothing while isPaused is set.
    UpdateStatus();
    BeginRevive();
    co_await Seconds{1.2f};
    if (hasEnded) co_return;  // the player has left the run meanwhile
    ctlCar->Revive(TYPE_REVIVE::none);
    G::DispatchEvent(EventCreator::BatteryReviveShowEvent(ctlCar->Position()));
    // A pause owed from the background comes first. Otherwise the ready event is sent, except when
    // the pause panel is open: then closing it resumes the run.
    if (Game::becamePaused) {
        OpenPauseOwed();
    } else if (!ctlBaseUI->IsOpenedPausePanel()) {
        G::DispatchEvent(EventCreator::GameReadyEvent(false));
    }
}

void GameModeBase::OnEvent_Revive(EGameEvent&) {
    BeginRevive();
    // The revival itself restarts the run, so a pause owed from the background is dropped.
    Game::becamePaused = false;
    if (ctlBaseUI->IsOpenedPausePanel()) return ctlBaseUI->ClosePausePanel();  // closing it starts the countdown
    G::DispatchEvent(EventCreator::GameReadyEvent(false));
}

// ---- forwarded to the camera and the HUD

void GameModeBase::SetCameraFollowTarget(SceneObject& target) {
    if (ctlCamera) ctlCamera->SetFollowTarget(&target);
}
void GameModeBase::ResetSetting(const GameCameraSetting& setting) { ctlCamera->ResetSetting(setting); }
void GameModeBase::ShakeCamera(float seconds, bool useRotation) {
    if (ctlCamera) ctlCamera->Shake(seconds, useRotation);
}
// Before UseHud(), and in modes without a HUD, this and the messages below are dropped, not kept
// for later.
void GameModeBase::UpdateStatus() {
    if (ctlBaseUI) ctlBaseUI->UpdateStatus();
}
void GameModeBase::SpawnComboMessage(int combo) {
    if (ctlBaseUI) ctlBaseUI->SpawnComboMessage(combo);
}
void GameModeBase::SpawnNormalScoreMessage(int score, Vec3 at) {
    if (ctlBaseUI) ctlBaseUI->SpawnNormalScoreMessage(score, at);
}
void GameModeBase::SpawnBigScoreMessage(int score, Vec3 at) {
    if (ctlBaseUI) ctlBaseUI->SpawnBigScoreMessage(score, at);
}
void GameModeBase::SpawnComboScoreMessage(int score, Vec3 at) {
    if (ctlBaseUI) ctlBaseUI->SpawnComboScoreMessage(score, at);
}
void GameModeBase::ShowItemAlert(TYPE_ITEM type, float seconds) {
    if (ctlBaseUI) ctlBaseUI->ShowItemAlert(type, seconds);
}

}  // namespace pimlo
