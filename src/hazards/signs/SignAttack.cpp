#include "hazards/signs/SignAttack.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"

namespace pimlo {

DESCRIBE(SignAttack) { Field("pivot", &SignAttack::pivot); }

DESCRIBE(SignAttack2) {
    Field("isExit", &SignAttack2::isExit);
    Field("exit", &SignAttack2::exit);
}

void SignAttack::OnSignAction(CarActor& car) {
    touchCount++;
    car.OnSign_Attack(*this);
}

void SignAttack2::ClearActionState() {
    if (exit) ForgetAction();
}

void SignAttack2::OnSignAction(CarActor& car) {
    touchCount++;
    ChangeActionState(0);
    car.OnSign_Attack2(*this);
}

}  // namespace pimlo
