/*
 * Turns the object each frame by its rate times the game time, so a stopped clock gives no turn.
 */
#include "core/time/CTSTransformRotate.h"
#include "core/time/CTSDeltaTimer.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CTSTransformRotate) { FIELDS(rotation, space); }

void CTSTransformRotate::Update() {
    engine::Vec3 angles = rotation * CTSDeltaTimer::deltaTime;
    space == Space::Self ? Owner().Turn(angles) : Owner().TurnInWorld(angles);
}

}  // namespace pimlo
