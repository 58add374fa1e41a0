/*
 * Eases between two orientations: Start() fixes both ends, then Advance() moves `now` along and
 * clears `active` on arrival.
 */
#include "modes/motion/moves/SmoothRotation.h"

namespace pimlo {

using engine::Vec3;

void SmoothRotation::Start(Vec3 fromAngles, Vec3 toAngles, float seconds) {
    from = now = engine::FromEuler(fromAngles);
    to = engine::FromEuler(toAngles);
    duration = seconds;
    elapsed = 0;
    active = true;
}

void SmoothRotation::Advance(float seconds) {
    elapsed += seconds;
    active = elapsed < duration;
    // A duration of 0 is not divided by; the first Advance() jumps straight to `to`.
    const float t = active ? elapsed / duration : 1;
    now = active ? engine::Nlerp(from, to, t * t * (3 - 2 * t)) : to;
}

}  // namespace pimlo
