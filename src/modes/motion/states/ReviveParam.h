#pragma once
#include <string>
#include "engine/math/Math.h"

namespace pimlo {

class ParamControl;

/// Where the car revives, and how many revives are left.
class ReviveParam {
public:
    static constexpr int BUYABLE_COUNT_MAX = 3;

    explicit ReviveParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    bool Available() const;  // a free revive is left
    void Use() { ++count; }
    bool CanBuy() const { return buyableCount > 0; }
    void Buy() { --buyableCount; }
    std::string ToString() const;  // four fields separated by "|", for recorded runs

    engine::Vec3 lastPosition{0};
    engine::Quat lastRotation = engine::noRotation;
    float lastSpeed = 0;
    int pathIdx = 0;
    int count = 0;                         // free revives used
    int buyableCount = BUYABLE_COUNT_MAX;  // offers to buy a revive that are left

private:
    ParamControl& ctlParam;
};

}  // namespace pimlo
