#pragma once
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/math/Math.h"

namespace pimlo {

class ParamControl;

/// Physical constants of the world in which a car moves.
struct WorldEnvironment {
    std::string ToString() const;  // "gravity|groundFriction", as written into recorded runs

    float gravity = 9.8f;
    float groundFriction = 0.91f;  // factor on every acceleration of a car
};

/// Effects of the surroundings on one car: weather, obstacles that push it, obstacles that throw it.
class EffectEnvironment {
public:
    EffectEnvironment(ParamControl& ctlParam, TYPE_WEATHER weather);
    void Reset();

    void ApplyWeatherEffect();   // lowers acceleration and top speed; called once, at the start of the race
    void RemoveWeatherEffect();  // restores the values that ApplyWeatherEffect() has changed

    /// Adds to the push (in blocks per second) of one obstacle, which lasts until ClearPushOffset(). Only clamped pushes move the car.
    void AddPushOffset(int obsUid, engine::Vec3 offset, bool isClamp);
    void ClearPushOffset(int obsUid);

    TYPE_WEATHER weather;
    float accDecEffect = 0, speedMaxDecEffect = 0;   // fractions (0..1) of acceleration and top speed lost to the weather
    bool hasTween = false;                           // an obstacle's blow moves the car, and the driver has no control
    engine::Vec3 pushClampOffset{0}, pushOffset{0};  // sums of all pushes

private:
    struct OffsetInfo {
        int obsUid;
        engine::Vec3 pos;
    };
    void CalcPushOffset();

    ParamControl& ctlParam;
    std::vector<OffsetInfo> pushClampOffsets, pushOffsets;  // one entry for each pushing obstacle
};

}  // namespace pimlo
