/*
 * Switches the effects of lasting items on and off. Start() zeroes the clock and calls Execute(),
 * IsFinished() advances the clock, and Rollback() undoes the effect and dispatches its end event.
 */
#include "hazards/items/ItemActions.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/counting/ScoreManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/StatusParam.h"
#include "world/track/TrackManager.h"

namespace pimlo {

void ItemActionBase::Start() {
    elapsedTime = 0;
    Execute();
}

void ItemActionBase::Reset() {
    // Undoes the effect first, so a restart also sends the end event before the effect returns.
    Rollback(false);
    Start();
}

bool ItemActionBase::IsFinished() {
    // The question itself moves the clock, so it must be asked once a frame. A duration of 0 ends
    // at the first check.
    elapsedTime += Game::DeltaTime();
    return duration <= elapsedTime;
}

// ---- score

void IAScore2X::Execute() { ctlGame.mgrScore->doubleScore = true; }

void IAScore2X::Rollback(bool) {
    ctlGame.mgrScore->doubleScore = false;
    G::DispatchEvent(EventCreator::EndScore2x());
}

// ---- magnet

void IAMagnet::Execute() {
    constexpr float reach = 5;  // factor on the size of the pickups' triggers
    ctlGame.mgrTrack->SetItemColliderScale(reach);
}

void IAMagnet::Rollback(bool) {
    // Goes back to the scale from the car's setting, which need not be 1.
    ctlGame.mgrTrack->SetItemColliderScale(ctlCar.ctlParam->setting->ColliderScale());
    G::DispatchEvent(EventCreator::EndMagnet());
}

// ---- giant

IAGiant::IAGiant(TYPE_ITEM type, GameModeBase& ctlGame, CarControl& ctlCar)
    : ItemActionBase(type, ctlGame, ctlCar), swing(ctlCar.Owner()) {}

void IAGiant::Execute() {
    ctlCar.ctlParam->isGiantMode = true;
    swing.Grow();
    G::DispatchEvent(EventCreator::CarParamChangeEvent("giant", true));
}

void IAGiant::Rollback(bool immediately) {
    ctlCar.ctlParam->isGiantMode = false;
    swing.Shrink(immediately);
    G::DispatchEvent(EventCreator::CarParamChangeEvent("giant", false));
    G::DispatchEvent(EventCreator::EndGiant());
    // Follows every end of giant mode, including a restart and an immediate rollback.
    ctlCar.ctlParam->status->SetMomentaryShield(1);
}

}  // namespace pimlo
