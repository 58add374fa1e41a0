#pragma once
#include <array>
#include <unordered_map>
#include "engine/base/Object.h"
#include "modes/motion/moves/SmoothRotation.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class ParamControl;

/// Effect of the track's slopes on the speed and the pitch of a car.
class SlopeParam {
public:
    // Index: grade - 1. A slope of grade 1 to 4 rises by that many quarters of a block per block.
    static constexpr std::array<float, 4> ANGLE_LIST{14.03625f, 26.56506f, 36.869919f, 45};
    static constexpr std::array<float, 4> ANGLE_COS_LIST{0.9701425f, 0.8944271f, 0.7999998f, 0.7071068f};

    explicit SlopeParam(ParamControl& ctlParam);
    void InitSlopeInfos();
    void Reset();

    float CalcSpeed(float speed, float gearAcc) const;           // speed after the deceleration uphill
    float CalcSpeed(float speed) const;                          // horizontal part of the speed, with the bonus downhill
    void CheckGround(engine::SceneObject& car, int currDirIdx);  // called every 0.1 s
    void ApplyRotation(engine::SceneObject& car);                // called each frame; changes only the pitch

    bool Active() const { return rotation.active; }  // the pitch is changing
    float Duration() const { return rotation.duration; }
    bool IsLocated() const { return currIdx != 0; }
    float Angle() const { return Active() || IsLocated() ? currAngle : 0; }

    int currIdx = 0;      // grade of the slope below the car: positive uphill, negative downhill, 0 = level
    float currAngle = 0;  // target pitch in degrees

private:
    void Tilt(float angle, float pitch);

    ParamControl& ctlParam;
    std::unordered_map<engine::Id, int> slopeInfos;  // grades; key: id of the road block
    SmoothRotation rotation;
};

}  // namespace pimlo
