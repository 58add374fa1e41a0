#include "hazards/moving/MovingBlockParam.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo {

std::optional<MovingBlockParam> MovingBlockParam::Decode(std::string_view text) {
    std::vector<std::string_view> parts = engine::Split(text, ",");
    if (parts.size() < 6) return {};
    auto delay = engine::ParseFloat(parts[0]), duration = engine::ParseFloat(parts[1]);
    auto easing = engine::ParseInt(parts[2]);
    auto x = engine::ParseFloat(parts[3]), y = engine::ParseFloat(parts[4]), z = engine::ParseFloat(parts[5]);
    if (!delay || !duration || !easing || !x || !y || !z) return {};
    return MovingBlockParam{*delay, *duration, *easing, {*x, *y, *z}};
}

std::string MovingBlockParam::Encode(const MovingBlockParam& step) {
    return ToStringCode({step.delay, step.duration, float(step.easingType)}) + "," + ToStringCode(step.pos);
}

}  // namespace pimlo
