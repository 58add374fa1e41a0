/*
 * Moves projectiles in three ways, each set up once in Start() and advanced by Move(). The
 * straight one keeps its first direction, the curved one changes its velocity by gravity, and the
 * pursuing one turns towards its target bit by bit.
 */
#include "hazards/obstacles/moving/ObstacleProjectiles.h"
#include "core/constants/Constants.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/SceneObject.h"
#include "hazards/obstacles/Obstacle.h"

namespace pimlo {

using engine::Vec3;

// ---- straight

void ObstacleMovingStraightParam::Start() { dir = Constants::DIRECTIONS[std::size_t(obs.DirIdx())]; }

void ObstacleMovingStraightParam::Move(float seconds) {
    Accelerate(seconds);
    obs.Owner().Move(dir * speed * seconds);
}

// ---- curved

void ObstacleMovingCurvedParam::Start() {
    velocity = Constants::DIRECTIONS[std::size_t(obs.DirIdx())] * obs.curvedForwardSpeed;
    velocity.y = obs.curvedUpwardSpeed;
}

/// The time scale slows the flight down without changing the arc.
void ObstacleMovingCurvedParam::Move(float seconds) {
    // Scales the time for both gravity and movement; scaling only one of them would bend the arc.
    seconds *= obs.curvedTimeScale;
    velocity.y -= obs.gravity * seconds;
    obs.Owner().Move(velocity * seconds);
}

// ---- target

void ObstacleMovingTargetParam::Start() { target = FindTarget(); }

void ObstacleMovingTargetParam::Move(float seconds) {
    if (!target) return;
    Accelerate(seconds);
    engine::SceneObject& object = obs.Owner();
    const engine::Quat look = engine::LookAlong(target->Position() - object.Position());
    const engine::Quat wanted = ToQuaternion(look, COORDINATE_SYSTEM::toKiva7);
    // Turns by a share of the remaining angle: a turn speed of 2 and 0.02 seconds give 0.04 of it.
    // The projectile thus flies a curve.
    object.SetRotation(engine::Slerp(object.Rotation(), wanted, obs.targetTurnSpeed * seconds));
    object.Move(-object.Forward() * speed * seconds);
}

}  // namespace pimlo
