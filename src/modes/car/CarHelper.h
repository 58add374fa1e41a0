#pragma once
#include "engine/base/Object.h"
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class CarBounds;
class MovingBlock;
class TrackManager;

/// Contacts of the car's last move.
struct CarHitStatus {
    void Update();  // called each frame after the move
    void Reset() { *this = {}; }
    bool IsHitForward() const { return forwardHitTimePassed > 2; }  // stuck for more than 2 seconds

    bool groundHit = false, forwardHit = false;
    float forwardHitTimePassed = -1;  // seconds for which the way has been blocked; -1 = it is free
};

/// Keeps track of the moving block that carries the car.
class CarHelper {
public:
    /// Creates the anchor for the trails behind a car.
    static engine::SceneObject& CreateTrailBase(engine::SceneObject& car, const CarBounds& bounds);

    void FindMovingFloor(const TrackManager& track, engine::SceneObject& car, bool useXAxis, bool isGrounded, float halfWidth);
    void RemoveMovingFloor(engine::SceneObject& car);

    engine::Ref<MovingBlock> currMovingFloor;
};

}  // namespace pimlo
