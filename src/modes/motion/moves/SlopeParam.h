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

/// Knows the slopes of the stage: what they cost and give, and how the car tilts on them.
class SlopeParam {
public:
    // By grade, from 1 to 4: it rises by so many quarters of a block.
    static constexpr std::array<float, 4> ANGLE_LIST{14.03625f, 26.56506f, 36.869919f, 45};
    static constexpr std::array<float, 4> ANGLE_COS_LIST{0.9701425f, 0.8944271f, 0.7999998f, 0.7071068f};

    explicit SlopeParam(ParamControl& ctlParam);
    void InitSlopeInfos();
    void Reset();

    float CalcSpeed(float speed, float gearAcc) const;           // after what a climb takes from it
    float CalcSpeed(float speed) const;                          // how much of it goes forward
    void CheckGround(engine::SceneObject& car, int currDirIdx);  // every tenth of a second
    void ApplyRotation(engine::SceneObject& car);                // every frame; the pitch only

    bool Active() const { return rotation.active; }  // it is tilting
    float Duration() const { return rotation.duration; }
    bool IsLocated() const { return currIdx != 0; }
    float Angle() const { return Active() || IsLocated() ? currAngle : 0; }

    int currIdx = 0;      // grade: above 0 it climbs, below it descends
    float currAngle = 0;  // pitch to reach

private:
    void Tilt(float angle, float pitch);

    ParamControl& ctlParam;
    std::unordered_map<engine::Id, int> slopeInfos;  // grades, by their blocks
    SmoothRotation rotation;
};

}  // namespace pimlo
