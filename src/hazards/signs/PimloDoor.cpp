/*
 * Puts the car and the pet at their places in the door's animation, skipping one whose place is
 * not set.
 */
#include "hazards/signs/PimloDoor.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PimloDoor) {}

void PimloDoor::SyncPosition(engine::SceneObject& toCar, engine::SceneObject* toPet) const {
    if (car) toCar.Place(car->Position(), car->Rotation());
    if (pet && toPet) toPet->Place(pet->Position(), pet->Rotation());
}

}  // namespace pimlo
