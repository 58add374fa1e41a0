#pragma once
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class ParamControl;

/// A short slide across the lane.
class AlignParam {
public:
    explicit AlignParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Reset() { active = false; }

    /// To the sign's centre (0) or with one side along the lane's edge (1, -1).
    void InitAction(engine::Vec3 car, engine::Vec3 sign, int to, float sizeHalf, float duration);
    void CheckAlign(engine::SceneObject& car);  // every frame

    bool active = false;
    float from = 0, to = 0;  // across the lane
    float duration = 0, elapsed = 0;

private:
    ParamControl& ctlParam;
    int heading = 0;  // with which it began
};

}  // namespace pimlo
