#pragma once
#include <optional>
#include <string>
#include <string_view>
#include "engine/math/Math.h"

namespace pimlo {

/// One step on the route of a moving block.
struct MovingBlockParam {
    static std::optional<MovingBlockParam> Decode(std::string_view text);  // "delay,duration,easing,x,y,z"
    static std::string Encode(const MovingBlockParam& step);

    float delay = 0, duration = 1;  // seconds
    int easingType = 0;             // stored, but not used: every step moves at constant speed
    engine::Vec3 pos{0};            // displacement in blocks
};

}  // namespace pimlo
