/*
 * Start() turns the position into a starting point within each animation state: with a step of
 * 0.08, x + z = 13 gives 1.04, hence 0.04.
 */
#include "world/stage/InTurn.h"
#include <cmath>
#include "engine/motion/Animation.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(InTurn) { FIELDS(step); }

void InTurn::Start() {
    auto* animation = Owner().Get<engine::Animation>();
    if (!animation) return;
    const engine::Vec3 place = Owner().Position();
    const float turns = step * (place.x + place.z);
    for (const auto& state : animation->States()) state->SetFraction(turns - std::floor(turns));
}

}  // namespace pimlo
