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
    int easingType = 0;             // kept, but every step moves evenly
    engine::Vec3 pos{0};            // how far the block moves
};

}  // namespace pimlo
