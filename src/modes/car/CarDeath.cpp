// CarActor: death and revival.
#include "core/G.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "core/extensions/TransformExtensions.h"
#include "hazards/abilities/AbilityManager.h"
#include "hazards/items/ItemActionManager.h"
#include "hazards/signs/gates/SignGates.h"
#include "ingame_ui/revive/PanelGameRollbackBuyConfirm.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/SlopeParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ReviveParam.h"
#include "modes/motion/states/StatusParam.h"
#include "modes/pet/PetControl.h"
#include "net/records/runs/DGameResult.h"
#include "ui/PopupControl.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::Seconds;

// Endless routine that looks for a cause of death every 0.1 seconds. A cause that lasts is
// reported again at each check; ProcDead() drops these reports while fate is not alive.
engine::Routine CarActor::CheckGameOver() {
    for (;;) {
        if (startCheckingGameOver && CanUpdatingMove()) {
            if (hitStatus.IsHitForward()) {
                ShowBalloon();
                ctlGame->mgrTrack->SetActiveTutorialSign();
            }
            const TYPE_GAMEOVER cause = FindCauseOfDeath();
            if (cause != TYPE_GAMEOVER::none) ProcDead(cause);
        }
        co_await Seconds{0.1f};
    }
}

// Empty energy counts only once the car has also stopped, so it may roll on with its last speed.
// The order decides when several causes hold: a car that is falling is reported as falling, not as
// wrongRoad.
TYPE_GAMEOVER CarActor::FindCauseOfDeath() const {
    const TrackManager& track = *ctlGame->mgrTrack;
    if (ctlParam->energy->remains == 0 && ctlParam->move->SpeedPercent() == 0) return TYPE_GAMEOVER::emptyEnergy;
    if (track.IsFalling(Owner())) return TYPE_GAMEOVER::falling;
    const bool isOnLevelGround = !ctlParam->slope->IsLocated() && IsGrounded();
    return track.IsLocatedOnRoad(Owner(), isOnLevelGround) ? TYPE_GAMEOVER::none : TYPE_GAMEOVER::wrongRoad;
}

// ---- death

/// Ignored if the car is already dead, reviving or at the finish, because a run ends only once. Only leaving the run is possible during a
/// revival.
void CarActor::ProcDead(TYPE_GAMEOVER type) {
    const bool isLeaving = type == TYPE_GAMEOVER::exit && fate == Fate::reviving;
    if (fate != Fate::alive && !isLeaving) return;
    LeaveAll(type);
    // Relies on the order of TYPE_GAMEOVER: only values after exit allow a revival, so leaving the
    // run goes straight to Die(). A heart is tried first, the item or its offer only if that fails
    // and the rules permit it.
    const bool canRevive = type > TYPE_GAMEOVER::exit;
    if (canRevive && (CheckBatteryRevive(type) || (Game::gameRule->canRevive && CheckItemRevive()))) return;
    Die(type);
}

/// Ends all effects and actions of the car.
void CarActor::LeaveAll(TYPE_GAMEOVER type) {
    // Kept for OnCancelRollbackBuy(), which has to finish this death later with the same cause.
    gameoverTypeCache = type;
    ctlLogger->AddActionDead(Position(), type);
    helper.RemoveMovingFloor(Owner());
    HideBalloon();
    // Must come before RemoveGfxTrail(), which resets gfxTrailType. The test would then fail, and
    // the shield would neither be used up nor reported as ended.
    if (gfxTrailType == TYPE_ITEM::shield) DestroyShield();
    RemoveGfxTrail(TYPE_ITEM::none);
    mgrAction->Clear();
    mgrAbility->CancelActive();
    ctlParam->fever->Reset();
    mgrAnimation->ClearAll();
    StopTimedDead();
}

void CarActor::Die(TYPE_GAMEOVER type) {
    // The qualified call runs only the inherited part. A plain ProcDead() would be dispatched back
    // to the override that led here.
    CarActionRecevier::ProcDead(type);
    G::DispatchEvent(EventCreator::GameOverEvent(Position(), type));
}

void CarActor::OnGameOver(bool isClear) {
    fate = Fate::over;
    // ghostRec is null in modes that record no ghost. The final action has to be added before
    // Stop(), and only a completed run gets one.
    if (ghostRec && ghostRec->isAvailable) {
        if (isClear) ghostRec->AddAction(TYPE_GHOST_ACTION::gameEnd, Position());
        ghostRec->Stop();
    }
    CarActionRecevier::OnGameOver(isClear);
    ctlParam->status->Reset();  // its timers stop here: an invulnerable car would keep blinking behind the finish
}

// ---- revival

/// Pays for a revival with one heart. Returns false if the car has no energy beyond that. The game mode calls Revive() a little later.
bool CarActor::CheckBatteryRevive(TYPE_GAMEOVER type) {
    EnergyParam& energy = *ctlParam->energy;
    if (energy.remains < EnergyParam::HEART_ONE) return false;
    energy.Incr(-EnergyParam::HEART_ONE);
    G::DispatchEvent(EventCreator::BatteryDamageEvent(EnergyParam::HEART_ONE));
    // With exactly one heart left, the heart is spent and reported, but nothing remains to drive
    // on, so the caller goes on to the other ways of revival.
    if (energy.remains < 1) return false;
    // Set before the events go out, so that any further death except exit is ignored until
    // Revive() makes the car alive again.
    fate = Fate::reviving;
    Hide();
    G::DispatchEvent(EventCreator::GameOverFxEvent(Position(), type));
    Game::isPaused = true;
    G::DispatchEvent(EventCreator::BatteryReviveEvent(Position()));
    return true;
}

// True means that the death is dealt with for now: either the car is revived at once, or the offer
// is open and the player's answer decides. ProcDead() must not call Die() in either case.
bool CarActor::CheckItemRevive() {
    ReviveParam& revive = *ctlParam->revive;
    if (!revive.Available()) return revive.CanBuy() && OfferRollback();
    Hide();
    revive.Use();
    G::DispatchEvent(EventCreator::ReviveEvent(Position()));
    Revive(TYPE_REVIVE::item);
    return true;
}

bool CarActor::OfferRollback() {
    auto* offer = PopupControl::OpenPopup<PanelGameRollbackBuyConfirm>(TYPE_POPUP::gameRollbackConfirm);
    if (!offer) return false;
    fate = Fate::offered;
    isDead = true;
    Game::isPaused = true;
    // The callbacks run later, when the player answers, so each tests this reference before it
    // uses the car.
    engine::Ref<CarActor> car = this;
    offer->Init(
        [car](TYPE_REVIVE type) {
            if (car) car->ProcRollback(type);
        },
        [car] {
            if (car) car->OnCancelRollbackBuy();
        });
    offer->onEndOpening = [car](auto&) {
        if (car) car->ctlParam->revive->Buy();
    };
    return true;
}

void CarActor::ProcRollback(TYPE_REVIVE reviveType) {
    // Only the first answer counts: both outcomes move fate on from offered, and a repeated
    // callback ends here.
    if (fate != Fate::offered) return;
    Game::isPaused = false;
    // fate is still offered at this point, which OnCancelRollbackBuy() requires.
    if (reviveType == TYPE_REVIVE::none) return OnCancelRollbackBuy();
    isDead = false;
    G::DispatchEvent(EventCreator::BatteryReviveShowEvent(ctlParam->revive->lastPosition));
    G::DispatchEvent(EventCreator::ReviveEvent(Position()));
    Revive(reviveType);
}

void CarActor::OnCancelRollbackBuy() {
    if (fate != Fate::offered) return;
    LeaveAll(gameoverTypeCache);
    Die(gameoverTypeCache);
}

void CarActor::Revive(TYPE_REVIVE reviveType) {
    // The run may have ended between the payment and this call; a finished run must not come back
    // to life.
    if (fate == Fate::over) return;
    fate = Fate::alive;
    Show();
    modelTransform->SetLocalRotation(engine::noRotation);
    SetLocalPositionY(*modelTransform, 0);
    // This position is taken before ctlParam->Revive(), the one for ctlLogger below after it.
    if (ghostRec) ghostRec->AddAction(TYPE_GHOST_ACTION::actRevive, Position(), ctlParam->revive->ToString());

    // The revival moves the car out of the end gate, which must not count as driving through it.
    if (endSign) endSign->TriggerCancel();
    endSign = nullptr;
    controlable = true;
    if (Game::carPaused) G::DispatchEvent(EventCreator::ActionPauseEndEvent());  // it died while a sign held it
    // A delayed death that was still pending would otherwise strike the revived car.
    StopTimedDead();
    mgrAnimation->ClearAll();
    ctlGame->mgrTrack->BringBack();
    ctlParam->Revive(Owner(), reviveType);

    ctlLogger->AddActionRevive(Position(), reviveType);
    // Only these two kinds are noted in the result; a revival by item sets neither flag.
    if (reviveType == TYPE_REVIVE::watch) Game::result->reviveWatch = "Y";
    if (reviveType == TYPE_REVIVE::money) Game::result->reviveMoney = "Y";
    if (ctlPet) ctlPet->Reset();
    ctlGame->UpdateStatus();
    ctlParam->status->SetMomentaryShield(1);
}

}  // namespace pimlo
