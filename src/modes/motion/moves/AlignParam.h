#pragma once
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class ParamControl;

/// Short slide of a car across its lane.
class AlignParam {
public:
    explicit AlignParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Reset() { active = false; }

    /// Starts a slide to the centre of the sign (`to` = 0), or until one side of the car touches the edge of the lane (1, -1).
    void InitAction(engine::Vec3 car, engine::Vec3 sign, int to, float sizeHalf, float duration);
    void CheckAlign(engine::SceneObject& car);  // called each frame

    bool active = false;
    float from = 0, to = 0;  // coordinates across the lane
    float duration = 0, elapsed = 0;

private:
    ParamControl& ctlParam;
    int heading = 0;  // heading of the car at the start of the slide
};

}  // namespace pimlo
