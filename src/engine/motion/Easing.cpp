#include "engine/motion/Easing.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

struct Shape {
    float strength, period;
};

float Elastic(float u, Shape shape) {
    constexpr float turn = 2 * std::numbers::pi_v<float>;
    const float swing = std::max(shape.strength, 1.0f);
    const float shift = shape.period / turn * std::asin(1 / swing);
    return -swing * std::exp2(10 * (u - 1)) * std::sin((u - 1 - shift) * turn / shape.period);
}

/// A ball that bounces three times. The formula describes the end of the movement, so the "in" form reads it backwards.
float Bounce(float u) {
    constexpr float steepness = 7.5625f, part = 1 / 2.75f;
    const float left = 1 - u;
    if (left < part) return 1 - steepness * left * left;
    const float middle = left < 2 * part ? 1.5f * part : left < 2.5f * part ? 2.25f * part : 2.625f * part;
    const float height = left < 2 * part ? 0.75f : left < 2.5f * part ? 0.9375f : 0.984375f;
    return 1 - (steepness * (left - middle) * (left - middle) + height);
}

/// The "in" curve of each family. The other two forms are derived from it.
float In(int family, float u, Shape shape) {
    if (u <= 0) return 0;
    if (u >= 1) return 1;
    switch (family) {
        case 0:
            return 1 - std::cos(u * std::numbers::pi_v<float> / 2);
        case 1:
            return u * u;
        case 2:
            return u * u * u;
        case 3:
            return u * u * u * u;
        case 4:
            return u * u * u * u * u;
        case 5:
            return std::exp2(10 * (u - 1));
        case 6:
            return 1 - std::sqrt(1 - u * u);
        case 7:
            return Elastic(u, shape);
        case 8:
            return u * u * ((shape.strength + 1) * u - shape.strength);
        default:
            return Bounce(u);
    }
}

/// In-out forms have half the time on each side, so they swing wider to look the same.
Shape ShapeOf(int family, bool inOut, float strength, float period) {
    if (family == 8) return {(strength > 0 ? strength : 1.70158f) * (inOut ? 1.525f : 1), 0};
    return {strength, period > 0 ? period : inOut ? 0.45f : 0.3f};
}

}  // namespace

float Eased(Ease ease, float elapsed, float duration, float strength, float period) {
    const float u = duration > 0 ? elapsed / duration : 1;
    if (ease <= Ease::linear || ease > Ease::bounceInOut) return u;
    const int index = int(ease) - 1, family = index / 3, form = index % 3;
    const Shape shape = ShapeOf(family, form == 2, strength, period);
    if (form == 0) return In(family, u, shape);
    if (form == 1) return 1 - In(family, 1 - u, shape);
    return u < 0.5f ? In(family, 2 * u, shape) / 2 : 1 - In(family, 2 - 2 * u, shape) / 2;
}

}  // namespace engine
