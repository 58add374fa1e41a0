/*
 * Plays out the end of a beaten obstacle in one of several ways: flying off, blinking, an
 * animation or being flattened. Prepare() takes what it needs from the car or the obstacle, Proc()
 * then advances the effect by the time passed, and Restore() undoes visible changes for reuse. The
 * objects keep their own progress but read their settings from the obstacle. Proc() ends by
 * destroying the obstacle or, after a flight, possibly by arming it again.
 */
#include "hazards/obstacles/ObstacleCrash.h"
#include <algorithm>
#include <cmath>
#include "core/constants/Constants.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Random.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/signs/SignBase.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "world/timing/CTSAnimation.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;

std::unique_ptr<ObstacleCrash> ObstacleCrash::Create(Obstacle& obs, TYPE_OBSTACLE_CRASH type) {
    switch (type) {
        case TYPE_OBSTACLE_CRASH::flyAway:
            return std::make_unique<CrashFlyAway>(obs);
        case TYPE_OBSTACLE_CRASH::blink:
            return std::make_unique<CrashBlink>(obs);
        case TYPE_OBSTACLE_CRASH::animation:
            return std::make_unique<CrashAnimation>(obs);
        default:
            return nullptr;
    }
}

// ---- fly away

/// Computes the direction of the flight: away from the car, far across the lane and a little along it.
void CrashFlyAway::Prepare(CarControl& car) {
    const MoveParam& move = *car.ctlParam->move;
    const Vec3 way = obs.Position() - car.Position();
    const float percent = move.SpeedPercent();
    // The cosine is the z share of the way. With useX, full speed and a way of (3, 0, 4) it is
    // 0.8, so the direction is (6, 0, 0.8) before normalising, about (0.99, 0, 0.13).
    const float along = percent * std::cos(std::atan2(way.x, way.z));
    const float across = way.x >= 0 ? percent : -percent;
    direction = engine::Normalised(move.useX ? Vec3(6 * across, 0, along) : Vec3(across, 0, 6 * along));
    // The clamp keeps the result between 2.9 and 5.5, however fast the car is.
    forwardSpeed = std::clamp(move.speed * obs.flyAwayVelocityFactor, 0.4f, 3.f) + 2.5f;
    upSpeed = 3 * percent + 2;
    const float much = engine::Random::Range(3.f, 5.f) * 40, little = engine::Random::Range(1.f, 2.5f) * 40;
    spin = move.useX ? Vec3(much, 0, little) : Vec3(little, 0, much);
}

void CrashFlyAway::Proc(float seconds) {
    Vec3 move = direction * forwardSpeed * seconds;
    // Strengthens the weaker of the two ground axes: for (0.99, 0, 0.13) the z part acts like
    // 0.34.
    move[std::abs(direction.x) > std::abs(direction.z) ? 2 : 0] *= 2.6f;
    upSpeed -= obs.gravity * seconds;
    move.y = upSpeed * seconds;
    SceneObject& object = obs.Owner();
    object.Move(move);
    object.Turn(spin * seconds);
    // No landing is looked for on the way up, or the road under the start would end the flight at
    // once.
    if (upSpeed >= 0) return;
    if (HasLanded()) return obs.destroyAfterCrash ? obs.DestroyAll() : obs.Rearm();
    // Catches obstacles that miss the road and fall below the track.
    if (obs.destroyAfterCrash && object.Position().y < obs.ctlGame->mgrTrack->YMin()) obs.DestroyAll();
}

/// Returns whether there is a road below. Cars and signs don't count as ground.
bool CrashFlyAway::HasLanded() const {
    const engine::RayHit hit = engine::Physics::Ray(obs.Position() + Constants::VEC_UP_0d2, -engine::up3, 0.2f, Constants::LAYER_FLOOR);
    return hit && hit.object->name != "car" && !hit.object->Get<SignBase>();
}

// ---- blink

CrashBlink::CrashBlink(Obstacle& obs) : ObstacleCrash(obs), count(obs.blinkCount) {}

void CrashBlink::Prepare(CarControl&) { time = 0; }

void CrashBlink::Proc(float seconds) {
    time += seconds;
    if (time >= obs.blinkDuration) {
        // Keeps the remainder, so that uneven frames don't stretch the blinking.
        time -= obs.blinkDuration;
        --count;
    }
    if (count == 0) return obs.DestroyAll();
    // Alternate blinks hide and show the model. With 3 blinks of 0.3 seconds it is visible until
    // 0.1, hidden until 0.4, visible until 0.7 and then hidden until the end at 0.9.
    const bool isGoing = (obs.blinkCount - count) % 2 == 0;
    const bool isHalfWay = time * 3 > obs.blinkDuration;  // the model switches after a third of each blink
    Show(isGoing != isHalfWay);
}

void CrashBlink::Restore() {
    count = obs.blinkCount;
    Show(true);
}

void CrashBlink::Show(bool on) {
    if (SceneObject* model = obs.Owner().Child("model")) model->SetActive(on);
}

// ---- animation

void CrashAnimation::Prepare(CarControl&) {
    if (obs.crashAnimation) obs.crashAnimation->Play();
}

void CrashAnimation::Proc(float) {
    // Without a crash animation, the end of the hit animation decides. With neither, the obstacle
    // isn't removed here.
    const auto& last = obs.crashAnimation ? obs.crashAnimation : obs.hitAnimation;
    if (obs.destroyAfterCrash && last && !last->isPlaying()) obs.DestroyAll();
}

void CrashAnimation::Restore() {
    if (obs.crashAnimation) obs.crashAnimation->Stop();
}

// ---- press

void CrashPress::Prepare(CarControl&) {
    const Vec3 factor = obs.pressScaleFactor;
    scaleBefore = obs.Owner().LocalScale();
    // Width grows in proportion to the old scale, while height heads for factor.y. From scale 1
    // with factors (1, 0.3, 1) the speed is (3, -2.1, 3).
    speed = 3.f * Vec3(scaleBefore.x * factor.x, factor.y - scaleBefore.y, scaleBefore.z * factor.z);
    time = 0;
}

void CrashPress::Proc(float seconds) {
    time += seconds;
    if (time >= obs.pressDuration) return obs.DestroyAll();
    Vec3 scale = obs.Owner().LocalScale();
    // The limits are tested before the step, so a long frame can overshoot them a little. A side
    // already at 1.1 or more isn't widened.
    if (scale.x < 1.1f) scale.x += speed.x * seconds;
    if (scale.y > 0.3f) scale.y += speed.y * seconds;
    if (scale.z < 1.1f) scale.z += speed.z * seconds;
    obs.Owner().SetLocalScale(scale);
}

void CrashPress::Restore() { obs.Owner().SetLocalScale(scaleBefore); }

}  // namespace pimlo
