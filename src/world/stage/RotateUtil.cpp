/*
 * Turns an object step by step in a routine of a single shared component, which is created on
 * first use.
 */
#include "world/stage/RotateUtil.h"
#include <algorithm>
#include <cmath>
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/easing/EasingUtil.h"

namespace pimlo {

using engine::Frames;

DESCRIBE(RotateUtil) {}

void RotateUtil::Rotate(engine::SceneObject& target, float deltaAngle, float strengh, engine::Callback<> onEnd, bool immediately) {
    if (!instance) instance = &engine::world.Create("RotateUtil").Add<RotateUtil>();
    instance->curAngle = target.LocalEuler().y;
    instance->target = &target;
    // The old routine has to stop first, as both would write the same curAngle.
    instance->StopRoutine("Turn");
    instance->StartRoutine(instance->Turn(instance->curAngle + deltaAngle, immediately, strengh, onEnd));
}

engine::Routine RotateUtil::Turn(float angle, bool immediately, float strengh, engine::Callback<> onEnd) {
    while (curAngle != angle) {
        if (!target) co_return;
        const float seconds = std::min(engine::world.deltaTime, 1.f);
        curAngle = immediately ? angle : EasingUtil::SpringLerp(curAngle, angle, strengh, seconds);
        // The loop ends only when the angles are equal, so the last hundredth of a degree is
        // skipped: 89.995 becomes 90.
        if (std::abs(angle - curAngle) < 0.01f) curAngle = angle;
        target->SetEuler({0, curAngle, 0});
        co_await Frames{1};
    }
    // Not reached if the target disappears during the turn. With a deltaAngle of 0 the loop is
    // skipped and this runs without a wait.
    onEnd();
}

}  // namespace pimlo
