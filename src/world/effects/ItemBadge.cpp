/*
 * Animates an icon from one running clock, which restarts whenever the object is enabled, and
 * takes the remaining time from the trail above it.
 */
#include "world/effects/ItemBadge.h"
#include <cmath>
#include "core/time/CTSDeltaTimer.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "engine/motion/Easing.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ItemBadge) { FIELDS(spin, swing, bob, flicker); }

void ItemBadge::Awake() {
    trail = Owner().GetAbove<AutoRecycleAfterSecond>();
    height = Owner().LocalPosition().y;
}

void ItemBadge::Update() {
    time += CTSDeltaTimer::deltaTime;
    engine::Vec3 at = Owner().LocalPosition();
    at.y = height + bob * std::sin(time * 5);
    Owner().SetLocalPosition(at);
    Owner().SetLocalEuler({0, spin * time + swing * std::sin(time * 3), 0});
    Owner().SetLocalScale(engine::Vec3(Size()));
}

float ItemBadge::Size() const {
    constexpr float popIn = 0.3f, warning = 2, beats = 3;  // seconds, seconds, and pulses per second of the warning
    // Without a trail the time left equals the limit, so the warning never starts.
    const float left = trail ? trail->SecondsLeft() : warning;
    const float size = engine::Eased(engine::Ease::backOut, time, popIn) * (1 + flicker * std::sin(time * 50));
    // The cosine starts at 1, so the pulse begins without a jump. A sixth of a second later it is
    // -1 and the factor is 0.7 - 0.3 = 0.4.
    return left < warning ? size * (0.7f + 0.3f * std::cos((warning - left) * beats * 2 * engine::pi)) : size;
}

}  // namespace pimlo
