/*
 * Holds the timer that repeating effects share.
 */
#include "hazards/obstacles/behaviours/ObstacleBehaviour.h"
#include "core/Game.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE_RECORD(ObstacleBehaviour) { FIELDS(active); }

bool ObstacleBehaviour::CheckElapsed(float duration) {
    elapsed += Game::DeltaTime();
    if (elapsed < duration) return false;
    // Keeps the surplus: 0.52 at a duration of 0.5 leaves 0.02, so delays don't add up.
    elapsed -= duration;
    return true;
}

}  // namespace pimlo
