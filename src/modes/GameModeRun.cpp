// GameModeBase: from the start of the race to its end.
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/scene/World.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "modes/CounterBase.h"
#include "modes/GameModeBase.h"
#include "modes/LapManager.h"
#include "modes/camera/GameCamera.h"
#include "modes/car/CarActor.h"
#include "modes/car/CarBodyAnimation.h"
#include "ui/PopupControl.h"
#include "world/effects/GameFX.h"

namespace pimlo {

using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using engine::world;

// ---- every frame

bool GameModeBase::CanUpdatingStatus() {
    // This query can also start the game, because it calls StartGame. The order matters: StartGame
    // is not called before the stage is loaded and the game is ready and unpaused, and ctlCar is
    // not read before StartGame has returned true.
    return !Game::isPaused && isStageLoaded && Game::isReady && StartGame() && ctlCar->isReady && !ctlCar->isDead;
}

void GameModeBase::Update() {
    if (!CanUpdatingStatus()) return;
    // The lap time grows only in frames that pass the check above, so loading, pauses and the time
    // after a death do not count.
    mgrLap->time += Game::DeltaTime();
    UpdateGame();
}

engine::Routine GameModeBase::RefreshStatus() {
    for (;;) {
        // Refreshes the HUD about ten times a second instead of in every frame. OnEvent_GameStart
        // sets startUpdatingStatus, so nothing is shown before the first start.
        if (startUpdatingStatus && CanUpdatingStatus()) UpdateStatus();
        co_await Seconds{0.1f};
    }
}

void GameModeBase::OnEvent_GameStart(EGameEvent&) {
    Game::isReady = true;
    Game::isPaused = false;
    startUpdatingStatus = true;
    UpdateStatus();
    // The flag is still set if the app went to the background before the start, so the pause panel
    // opens as soon as the game begins.
    if (Game::becamePaused && ctlBaseUI) ctlBaseUI->OnClickPause();
}

void GameModeBase::OnEvent_GameResume(EGameEvent&) { Game::isPaused = false; }
void GameModeBase::OnUIEvent_ChangeGameQuality(EUIEvent& e) { G::gameQuality = e.quality; }

// ---- to the background and back

void GameModeBase::ProcApplicationPause() {
    BaseScene::ProcApplicationPause();
    // Two flags with different lives: isPaused stops the updates, while becamePaused remembers
    // that a pause panel is owed. OnEvent_GameResume clears only the first.
    Game::isPaused = Game::becamePaused = true;
    if (isStarted && Game::isReady) HideAllStartCounter();
}

void GameModeBase::ProcApplicationResume() { BaseScene::ProcApplicationResume(); }

void GameModeBase::ProcCheckServiceStatus_Complete() {
    // A run under way gets the pause panel. If the car is dead, neither branch applies and
    // becamePaused stays set, so that GoOn can open the panel after a revival.
    if (Game::isReady && isStarted && !IsActorDead()) {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::game);
        if (ctlBaseUI) ctlBaseUI->OpenPausePanel();
    } else if (!isStarted) {
        Game::isPaused = Game::becamePaused = false;  // nothing has begun that could be resumed
    }
}

/// With a countdown, or the pause panel that is still owed.
void GameModeBase::GoOn() {
    if (Game::becamePaused && ctlBaseUI) return ctlBaseUI->OpenPausePanel();
    if (!ctlBaseUI || !ctlBaseUI->IsPausePanelOpen()) G::DispatchEvent(EventCreator::GameReadyEvent(false));
}

// ---- death, and the ways back

void GameModeBase::OnEvent_GameOver(EGameEvent& e) {
    if (ctlFx) ctlFx->HideItemAlert();
    switch (e.gameoverType) {
        case TYPE_GAMEOVER::hitWall:
            ShakeCamera(0.5f, true);
            // A wall adds only the shaking; the explosion and the delay are the same as for the
            // other deaths.
            [[fallthrough]];
        case TYPE_GAMEOVER::wrongRoad:
        case TYPE_GAMEOVER::falling:
        case TYPE_GAMEOVER::instanceDeath:
            ctlCar->Explosion();
            StartFreeRoutine(OnDeadYield(1.5f));
            break;
        default:
            // Other kinds, such as exit, end the run without the explosion or the delay.
            OnDead();
    }
}

engine::Routine GameModeBase::OnDeadYield(float seconds) {
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Cry, false);
    // Only isPaused is cleared after the wait. Because isReady stays false, CanUpdatingStatus
    // still fails and the lap time does not run on behind the result.
    Game::isReady = false;
    Game::isPaused = true;
    co_await Seconds{seconds};
    Game::isPaused = false;
    OnDead();
}

void GameModeBase::OnDead() { G::DispatchEvent(EventCreator::InGameFail()); }

void GameModeBase::OnEvent_BatteryRevive(EGameEvent&) { StartFreeRoutine(ProcBatteryRevive()); }

engine::Routine GameModeBase::ProcBatteryRevive() {
    UpdateStatus();
    if (ctlFx) ctlFx->HideItemAlert();
    if (ctlBaseUI) ctlBaseUI->ResetJump();
    // Nothing in this routine clears the pause again. It lasts beyond GoOn, until an event such as
    // OnEvent_GameStart or OnEvent_GameResume lifts it.
    Game::isPaused = true;
    co_await Seconds{1.2f};
    ctlCar->Revive(TYPE_REVIVE::none);
    G::DispatchEvent(EventCreator::BatteryReviveShowEvent(ctlCar->Position()));
    GoOn();
}

void GameModeBase::OnEvent_Revive(EGameEvent&) {
    if (ctlFx) ctlFx->HideItemAlert();
    if (ctlBaseUI) ctlBaseUI->ResetJump();
    Game::isPaused = true;
    GoOn();
}

// ---- handed on

void GameModeBase::SetCameraFollowTarget(SceneObject& target) {
    // The calls in this section do nothing while the camera, the effects or the HUD they need are
    // null, so callers need no check of their own.
    if (ctlCamera) ctlCamera->SetFollowTarget(&target);
}
void GameModeBase::ShakeCamera(float seconds, bool useRotation) {
    if (ctlCamera) ctlCamera->Shake(seconds, useRotation);
}
void GameModeBase::UpdateStatus() {
    if (ctlBaseUI) ctlBaseUI->UpdateStatus();
}
void GameModeBase::SpawnComboMessage(int combo) {
    if (ctlFx && ctlBaseUI) ctlFx->PlayComboMessage(combo, *ctlBaseUI->messages);
}
void GameModeBase::SpawnNormalScoreMessage(int score, Vec3 at) {
    if (ctlFx && ctlBaseUI) ctlFx->PlayNormalScores(score, *ctlBaseUI->messages, at);
}
void GameModeBase::SpawnBigScoreMessage(int score, Vec3 at) {
    if (ctlFx && ctlBaseUI) ctlFx->PlayBigScores(score, *ctlBaseUI->messages, at);
}
void GameModeBase::SpawnComboScoreMessage(int score, Vec3 at) {
    if (ctlFx && ctlBaseUI) ctlFx->PlayComboScores(score, *ctlBaseUI->messages, at);
}
void GameModeBase::ShowItemAlert(TYPE_ITEM type, float seconds) {
    if (ctlFx && ctlBaseUI) ctlFx->ShowItemAlert(type, *ctlBaseUI->messages, seconds);
}

}  // namespace pimlo
