/*
 * Marks the sign as pressed and hands it to the car if there is an exit. The touch is counted
 * either way.
 */
#include "hazards/signs/SignTeleport.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"

namespace pimlo {

DESCRIBE(SignTeleport) { FIELDS(exit); }

void SignTeleport::ClearActionState() {
    if (exit) ForgetAction();
}

void SignTeleport::OnSignAction(CarActor& car) {
    touchCount++;
    ChangeActionState(0);
    if (exit) car.OnSign_Teleport(*this);
}

}  // namespace pimlo
