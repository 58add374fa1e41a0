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

/// What the car's last move touched.
struct CarHitStatus {
    void Update();  // every frame, after the move
    void Reset() { *this = {}; }
    bool IsHitForward() const { return forwardHitTimePassed > 2; }  // it is stuck

    bool groundHit = false, forwardHit = false;
    float forwardHitTimePassed = -1;  // seconds; -1 while nothing is in its way
};

/// Knows the moving block that carries the car.
class CarHelper {
public:
    /// The anchor of all that a car trails behind it.
    static engine::SceneObject& CreateTrailBase(engine::SceneObject& car, const CarBounds& bounds);

    void FindMovingFloor(const TrackManager& track, engine::SceneObject& car, bool useXAxis, bool isGrounded, float halfWidth);
    void RemoveMovingFloor(engine::SceneObject& car);

    engine::Ref<MovingBlock> currMovingFloor;
};

}  // namespace pimlo
