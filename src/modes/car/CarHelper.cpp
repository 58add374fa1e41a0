/*
 * Times how long the car's way has been blocked, places the anchor for its trails and hands the
 * car from one moving block to the next. At each change the old block lets go of the car before
 * the new one takes it, so currMovingFloor is the block that has the car as its target.
 */
#include "modes/car/CarHelper.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/World.h"
#include "hazards/moving/MovingBlock.h"
#include "modes/car/CarBounds.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;

void CarHitStatus::Update() {
    if (!forwardHit) {
        forwardHitTimePassed = -1;
    } else {
        // The first blocked frame gives 0, later ones add their time: at 0.5 seconds a frame, -1,
        // 0, 0.5, 1.
        forwardHitTimePassed = forwardHitTimePassed < 0 ? 0 : forwardHitTimePassed + Game::DeltaTime();
    }
}

SceneObject& CarHelper::CreateTrailBase(SceneObject& car, const CarBounds& bounds) {
    SceneObject& trail = engine::world.Create("GUIDE_TRAIL", &car);
    trail.ReserveChildren(8);
    const Vec3 ahead = Constants::DIRECTIONS[std::size_t(ToDirIndex(car.Rotation()))];
    // At the middle of the car's rear, in world coordinates: a halfLength of 0.5 puts it 0.5
    // behind the centre.
    trail.SetPosition(car.Position() + engine::up3 * bounds.centerY - ahead * bounds.halfLength);
    return trail;
}

void CarHelper::FindMovingFloor(const TrackManager& track, SceneObject& car, bool useXAxis, bool isGrounded, float halfWidth) {
    const Vec3 side = (useXAxis ? engine::right3 : engine::forward3) * halfWidth;
    const Vec3 sides[2]{car.Position() - side, car.Position() + side};
    MovingBlock* floor = track.GetMovingFloor(isGrounded, sides);
    // Staying on the same block needs no new registration.
    if (floor && currMovingFloor == floor) return;
    RemoveMovingFloor(car);
    if (!floor) return;
    currMovingFloor = floor;
    floor->SetPlatformTarget(car, true);
}

void CarHelper::RemoveMovingFloor(SceneObject& car) {
    if (currMovingFloor) currMovingFloor->SetPlatformTarget(car, false);
    currMovingFloor = nullptr;
}

}  // namespace pimlo
