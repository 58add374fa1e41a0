#pragma once
#include "modes/motion/moves/SmoothRotation.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class ParamControl;

/// Rotates the car to a new heading. Faster cars turn more quickly.
class TurnParam {
public:
    explicit TurnParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Reset() { rotation.active = false; }

    /// `amount` is in quarter turns; a U-turn (2) takes 1.5 times as long as a quarter turn.
    void InitAction(engine::Vec3 fromRotation, float yAngle, float speedPercent, int amount);
    void ApplyRotation(engine::SceneObject& car);  // called each frame; changes only the yaw

    bool Active() const { return rotation.active; }
    float Duration() const { return rotation.duration; }
    float Yaw() const { return engine::ToEuler(rotation.now).y; }  // in this frame, in degrees

private:
    ParamControl& ctlParam;
    SmoothRotation rotation;
};

}  // namespace pimlo
