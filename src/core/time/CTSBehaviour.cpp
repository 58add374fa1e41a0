/*
 * Sets the frame time that derived components use, from either the raw frame time or the stoppable
 * game clock.
 */
#include "core/time/CTSBehaviour.h"
#include "core/Game.h"
#include "core/time/CTSDeltaTimer.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CTSBehaviour) { FIELDS(pauseFree); }

void CTSBehaviour::Update() { deltaTime = pauseFree ? Game::DeltaTime() : CTSDeltaTimer::Now(); }

}  // namespace pimlo
