#pragma once
#include <string_view>
#include <vector>
#include "engine/base/Object.h"
#include "world/track/RoadPath.h"

namespace pimlo {

class CarControl;

/// How far a car is on the road path: the point that it heads for, and the way to it.
class RoadPathChecker : public engine::Object {
public:
    RoadPathChecker(CarControl& car, std::string_view roadPath);

    void Update(engine::Vec3 position);  // of the car, every frame
    void Reach(int point);               // the car touches its trigger
    void SetPathIndex(int index);
    void Reset(int roadPathIndex);  // the car is back at a place it was at

    /// What remains of the way: the lower, the further ahead. 0 without a path.
    float Score() const;
    int PathIdx() const { return idx; }
    engine::Vec3 Position() const { return targetPos; }
    engine::Quat Rotation() const { return targetRot; }
    const std::vector<RoadPathPoint>& PathList() const { return pathList; }
    engine::Vec3 FinalRoadPathPos() const { return pathList.empty() ? targetPos : pathList.back().position; }

private:
    engine::Ref<CarControl> ctlCar;
    std::vector<RoadPathPoint> pathList;
    int idx = 0;         // of the next point
    float left = 0;      // blocks to the target; below 0 where a short way leads past it
    engine::Vec3 at{0};  // in the last frame
    engine::Vec3 targetPos{0};
    engine::Quat targetRot = engine::noRotation;
};

}  // namespace pimlo
