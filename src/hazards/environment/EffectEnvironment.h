#pragma once
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/math/Math.h"

namespace pimlo {

class ParamControl;

/// The constants of the world in which a car moves.
struct WorldEnvironment {
    std::string ToString() const;  // two fields between strokes, for recorded runs

    float gravity = 9.8f;
    float groundFriction = 0.91f;  // times every acceleration
};

/// What its surroundings do to a car: weather, obstacles that push, obstacles that throw.
class EffectEnvironment {
public:
    EffectEnvironment(ParamControl& ctlParam, TYPE_WEATHER weather);
    void Reset();

    void ApplyWeatherEffect();  // once, at the start of the race
    void RemoveWeatherEffect();

    /// Pushes of one obstacle add up until they are cleared. Only clamped ones, which keep to the lane, move the car.
    void AddPushOffset(int obsUid, engine::Vec3 offset, bool isClamp);
    void ClearPushOffset(int obsUid);

    TYPE_WEATHER weather;
    float accDecEffect = 0, speedMaxDecEffect = 0;   // shares that the weather takes
    bool hasTween = false;                           // an obstacle's blow moves the car
    engine::Vec3 pushClampOffset{0}, pushOffset{0};  // sums

private:
    struct OffsetInfo {
        int obsUid;
        engine::Vec3 pos;
    };
    void CalcPushOffset();

    ParamControl& ctlParam;
    std::vector<OffsetInfo> pushClampOffsets, pushOffsets;  // in the order in which they came
};

}  // namespace pimlo
