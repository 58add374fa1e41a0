#include "world/easing/SinLookup.h"
#include <array>
#include <cmath>
#include <numbers>

namespace pimlo {

namespace {

/// `degrees` must be within 0..90.
float TableSin(float degrees) {
    static const std::array<float, 9001> table = [] {
        std::array<float, 9001> all{};
        for (std::size_t i = 0; i < all.size(); i++) {
            all[i] = float(std::trunc(std::sin(double(i) / 100 * std::numbers::pi / 180) * 1e6) / 1e6);
        }
        all.back() = 1;
        return all;
    }();
    return table[std::size_t(std::floor(degrees * 100 + 0.5f))];
}

/// Wraps any angle into 0..360. Angles can be far out of range: the pitch of a long fall reaches thousands of degrees below 0.
float InCircle(float degrees) {
    if (!std::isfinite(degrees)) return 0;
    const float rest = std::fmod(degrees + 1440, 360.f);
    return rest < 0 ? rest + 360 : rest;
}

}  // namespace

float SinLookup::Sin(float degrees) {
    float a = InCircle(degrees);
    if (a <= 90) return TableSin(a);
    if (a <= 180) return TableSin(180 - a);
    if (a <= 270) return -TableSin(a - 180);
    return -TableSin(360 - a);
}

float SinLookup::Cos(float degrees) {
    float a = InCircle(degrees);
    if (a <= 90) return TableSin(90 - a);
    if (a <= 180) return -TableSin(a - 90);
    if (a <= 270) return -TableSin(270 - a);
    return TableSin(a - 270);
}

float SinLookup::Tan(float degrees) {
    float a = InCircle(degrees);
    if (int whole = int(a); whole == 90 || whole == 270) a = std::floor(a * 100) * 0.01f;
    return Sin(a) / Cos(a);
}

}  // namespace pimlo
