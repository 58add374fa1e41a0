/*
 * Slides a car across its lane: InitAction fixes start, target and heading, and CheckAlign moves
 * the car a step each frame until the time is up or the car turns.
 */
#include "modes/motion/moves/AlignParam.h"
#include <algorithm>
#include "core/Game.h"
#include "core/extensions/TransformExtensions.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "world/easing/EasingUtil.h"

namespace pimlo {

using engine::Vec3;

void AlignParam::InitAction(Vec3 car, Vec3 sign, int side, float sizeHalf, float seconds) {
    const int across = ctlParam.move->useX ? 0 : 2;
    heading = ctlParam.move->dirIdx;
    from = car[across];
    // For a sign at 4, side 1 and sizeHalf 0.3 the target is 3.8, where the car touches the edge
    // at 3.5.
    to = sign[across] - float(side) * (0.5f - sizeHalf);
    elapsed = 0;
    duration = seconds;
    active = true;
}

void AlignParam::CheckAlign(engine::SceneObject& car) {
    if (heading != ctlParam.move->dirIdx) active = false;  // the car has turned: the target belongs to its old lane
    if (!active) return;
    elapsed = std::min(elapsed + Game::DeltaTime(), duration);
    active = elapsed < duration;
    // The last step lands exactly on the target, and a duration of 0 does so at once.
    const float at = active ? EasingUtil::SineOut(elapsed, from, to - from, duration) : to;
    ctlParam.move->useX ? SetPositionX(car, at) : SetPositionZ(car, at);
}

}  // namespace pimlo
