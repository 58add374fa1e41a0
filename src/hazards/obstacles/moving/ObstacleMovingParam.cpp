/*
 * Creates the movement object for a moving type and runs the life cycle that the subclasses share.
 * Init() makes the object ready, LazyStart() calls Start() once after it, and from then on
 * Update() passes the time to Move().
 */
#include "hazards/obstacles/moving/ObstacleMovingParam.h"
#include <algorithm>
#include "engine/scene/SceneObject.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/moving/ObstacleMovingFollowParam.h"
#include "hazards/obstacles/moving/ObstacleMovingPathParam.h"
#include "hazards/obstacles/moving/ObstacleMovingSignParam.h"
#include "hazards/obstacles/moving/ObstacleProjectiles.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"

namespace pimlo {

std::unique_ptr<ObstacleMovingParam> ObstacleMovingParam::Create(Obstacle& obs, TYPE_OBSTACLE_MOVING type) {
    switch (type) {
        case TYPE_OBSTACLE_MOVING::sign:
            return std::make_unique<ObstacleMovingSignParam>(obs);
        case TYPE_OBSTACLE_MOVING::path:
            return std::make_unique<ObstacleMovingPathParam>(obs);
        case TYPE_OBSTACLE_MOVING::target:
            return std::make_unique<ObstacleMovingTargetParam>(obs);
        case TYPE_OBSTACLE_MOVING::curved:
            return std::make_unique<ObstacleMovingCurvedParam>(obs);
        case TYPE_OBSTACLE_MOVING::straight:
            return std::make_unique<ObstacleMovingStraightParam>(obs);
        case TYPE_OBSTACLE_MOVING::follow:
            return std::make_unique<ObstacleMovingFollowParam>(obs);
    }
    // Reached for a value without a case above, so the caller has to expect null.
    return nullptr;
}

// Resets only the shared fields. Subclasses reset their own in Start(), which runs again because
// `started` is cleared.
void ObstacleMovingParam::Init() {
    speed = obs.movingStartSpeed;
    started = false;
}

void ObstacleMovingParam::LazyStart() {
    if (started) return;
    started = true;
    Start();
}

void ObstacleMovingParam::Update(float seconds) {
    if (started) Move(seconds);
}

/// The speed has no lower limit, so a negative acceleration can reverse the obstacle.
void ObstacleMovingParam::Accelerate(float seconds) {
    // Friction scales the acceleration, not the speed: 2 * 0.5 over 0.1 seconds adds 0.1.
    speed = std::min(speed + obs.movingAcc * obs.groundFriction * seconds, obs.movingMaxSpeed);
}

// Gives null if the obstacle does not follow an actor, or if the game or its car is not there yet.
engine::SceneObject* ObstacleMovingParam::FindTarget() const {
    const bool hasCar = obs.followType == TYPE_OBSTACLE_FOLLOW::actor && obs.ctlGame && obs.ctlGame->ctlCar;
    return hasCar ? &obs.ctlGame->ctlCar->Owner() : nullptr;
}

}  // namespace pimlo
