/*
 * Converts a route step between its text form and its values.
 */
#include "hazards/moving/MovingBlockParam.h"
#include <cmath>
#include <vector>
#include "core/extensions/VectorExtensions.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo {

std::optional<MovingBlockParam> MovingBlockParam::Decode(std::string_view text) {
    const std::vector<std::string_view> parts = engine::Split(text, ",");
    std::vector<float> numbers;
    for (std::string_view part : parts) {
        std::optional<float> number = engine::ParseFloat(part);
        if (number && std::isfinite(*number)) numbers.push_back(*number);
    }
    const std::optional<int> easing = parts.size() > 2 ? engine::ParseInt(parts[2]) : std::nullopt;
    // Each part must be a finite number, and six are needed: "1,2,0,0,0,5" waits 1 second, then
    // moves 5 blocks along z in 2 seconds, while "1,2,0,0,x,5" yields five numbers from six parts
    // and is rejected. Further numbers are ignored.
    if (numbers.size() < 6 || numbers.size() < parts.size() || !easing) return {};
    return MovingBlockParam{numbers[0], numbers[1], *easing, {numbers[3], numbers[4], numbers[5]}};
}

std::string MovingBlockParam::Encode(const MovingBlockParam& step) {
    return ToStringCode({step.delay, step.duration, float(step.easingType)}) + "," + ToStringCode(step.pos);
}

}  // namespace pimlo
