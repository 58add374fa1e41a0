/*
 * Holds the car's energy and, for the player's car only, copies each change to Game and reports
 * the last heart and empty energy by event. Reset() and Incr() both end in UpdatePercent(), so
 * `remains` should be changed through them.
 */
#include "modes/motion/states/EnergyParam.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "modes/car/CarControl.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

EnergyParam::EnergyParam(ParamControl& ctlParam) : ctlParam(ctlParam) { Reset(std::min(ENERGY_LIMIT, ctlParam.setting->energyMax)); }

// Measured against the fixed limit, not `energyMax`: 9 points are 0.5 even if the car can hold no
// more.
float EnergyParam::Percent() const { return float(std::clamp(remains, 0, ENERGY_LIMIT)) / ENERGY_LIMIT; }

void EnergyParam::UpdatePercent() {
    if (!ctlParam.isActor) return;
    Game::carEnergy = remains;
    Game::carEnergyPercent = Percent();
    // The events follow the value, not a change: a call that leaves 2 points at 2 sends the event
    // again.
    if (remains == HEART_ONE) G::DispatchEvent(EventCreator::EnergyOneRemain());
    if (remains == 0) G::DispatchEvent(EventCreator::EnergyEmpty());
}

void EnergyParam::Reset(int to) {
    remains = to;
    UpdatePercent();
}

int EnergyParam::Incr(int point) {
    const int before = remains;
    // The change is cut at both ends: with 1 point left, -4 leads to 0 and returns -1.
    remains = std::max(std::min(remains + point, ctlParam.setting->energyMax), 0);
    if (before == 0 && remains > 0 && ctlParam.isActor) {  // ends the locked clip of a car without energy
        ctlParam.ctlCar.bodyAnim->Unlock();
        ctlParam.ctlCar.bodyAnim->PlayBaseAnim();
    }
    UpdatePercent();
    return remains - before;
}

}  // namespace pimlo
