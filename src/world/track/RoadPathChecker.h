#pragma once
#include <string_view>
#include <vector>
#include "engine/base/Object.h"
#include "world/track/RoadPath.h"

namespace pimlo {

class CarControl;

/// Progress of one car on the road path: the point that it heads for, and the distance left to it.
class RoadPathChecker : public engine::Object {
public:
    RoadPathChecker(CarControl& car, std::string_view roadPath);

    void Update(engine::Vec3 position);  // position of the car, each frame
    void SetPathIndex(int index);        // the point that the car heads for; set when it touches the trigger of the one before
    void Reset(int roadPathIndex);       // called when the car revives

    /// Remaining way, for comparing cars: the lowest score is in the lead. 0 without a path. Not a length: each remaining point adds 100.
    float Score() const;
    int PathIdx() const { return idx; }
    engine::Vec3 Position() const { return targetPos; }
    engine::Quat Rotation() const { return targetRot; }
    const std::vector<RoadPathPoint>& PathList() const { return pathList; }
    engine::Vec3 FinalRoadPathPos() const { return pathList.empty() ? targetPos : pathList.back().position; }

private:
    engine::Ref<CarControl> ctlCar;
    std::vector<RoadPathPoint> pathList;
    int idx = 0;     // index of the next point
    float dist = 0;  // blocks to the target, in a straight line
    engine::Vec3 targetPos{0};
    engine::Quat targetRot = engine::noRotation;
};

}  // namespace pimlo
