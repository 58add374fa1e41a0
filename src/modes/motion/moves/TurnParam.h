#pragma once
#include "modes/motion/moves/SmoothRotation.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class ParamControl;

/// Brings the car round to a new heading: the faster it is, the quicker.
class TurnParam {
public:
    explicit TurnParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Reset() { rotation.active = false; }

    /// An amount of 2, about face, takes half as long again.
    void InitAction(engine::Vec3 fromRotation, float yAngle, float speedPercent, int amount);
    void ApplyRotation(engine::SceneObject& car);  // every frame; the yaw only

    bool Active() const { return rotation.active; }
    float Duration() const { return rotation.duration; }
    float Yaw() const { return engine::ToEuler(rotation.now).y; }  // of this frame

private:
    ParamControl& ctlParam;
    SmoothRotation rotation;
};

}  // namespace pimlo
