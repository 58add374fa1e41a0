/*
 * Turns the car's yaw over a time that depends on its speed; InitAction() starts the turn and
 * ApplyRotation() plays it.
 */
#include "modes/motion/moves/TurnParam.h"
#include <algorithm>
#include "core/Game.h"
#include "engine/scene/SceneObject.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

using engine::Vec3;

void TurnParam::InitAction(Vec3 fromRotation, float yAngle, float speedPercent, int amount) {
    const CarSetting& setting = *ctlParam.setting;
    // A speed of 0 takes the longest time, 1 the shortest, 0.5 their mean.
    const float seconds = std::clamp(engine::Lerp(setting.turnDurationMax, setting.turnDurationMin, speedPercent), setting.turnDurationMin,
                                     setting.turnDurationMax);
    // The factor comes after the clamp, so a U-turn may last longer than `turnDurationMax`.
    rotation.Start({0, fromRotation.y, 0}, {0, yAngle, 0}, amount == 2 ? seconds * 1.5f : seconds);
}

void TurnParam::ApplyRotation(engine::SceneObject& car) {
    if (!Active()) return;
    rotation.Advance(Game::DeltaTime());
    const Vec3 angles = car.Euler();
    car.SetEuler({angles.x, Yaw(), angles.z});
}

}  // namespace pimlo
