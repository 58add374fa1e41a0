#pragma once
#include <string>
#include "engine/math/Math.h"

namespace pimlo {

class ParamControl;

/// Where the car comes back to life, and how often it still may.
class ReviveParam {
public:
    static constexpr int BUYABLE_COUNT_MAX = 3;

    explicit ReviveParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    bool Available() const;  // for nothing
    void Use() { ++count; }
    bool CanBuy() const { return buyableCount > 0; }
    void Buy() { --buyableCount; }
    std::string ToString() const;  // four fields between strokes, for recorded runs

    engine::Vec3 lastPosition{0};
    engine::Quat lastRotation = engine::noRotation;
    float lastSpeed = 0;
    int pathIdx = 0;
    int count = 0;                         // free revives so far
    int buyableCount = BUYABLE_COUNT_MAX;  // offers that are left

private:
    ParamControl& ctlParam;
};

}  // namespace pimlo
