/*
 * Counts each use of the two attack signs and passes the sign to the car, which carries out the
 * attack.
 */
#include "hazards/signs/SignAttack.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"

namespace pimlo {

DESCRIBE(SignAttack) { FIELDS(pivot); }

DESCRIBE(SignAttack2) { FIELDS(isExit, exit); }

void SignAttack::OnSignAction(CarActor& car) {
    touchCount++;
    car.OnSign_Attack(*this);
}

void SignAttack2::ClearActionState() {
    // Without an exit, the touch count and the look stay as they are.
    if (exit) ForgetAction();
}

void SignAttack2::OnSignAction(CarActor& car) {
    touchCount++;
    ChangeActionState(0);
    car.OnSign_Attack2(*this);
}

}  // namespace pimlo
