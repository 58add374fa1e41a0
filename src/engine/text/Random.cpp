#include "engine/text/Random.h"
#include <algorithm>
#include "engine/math/Math.h"

namespace engine {

namespace {

std::uint64_t state = 0x853c49e6748fea9b;

/// A permuted congruential generator (PCG): small, fast, and the same on every machine, unlike the standard library's distributions.
std::uint32_t Next() {
    const std::uint64_t old = state;
    state = old * 6364136223846793005u + 1442695040888963407u;
    const auto mixed = std::uint32_t(((old >> 18) ^ old) >> 27);
    const auto turn = std::uint32_t(old >> 59);
    return (mixed >> turn) | (mixed << ((32 - turn) & 31));
}

/// An evenly distributed number below the bound: the high half of a product, without the few results that would be too frequent.
std::uint32_t Below(std::uint32_t bound) {
    const std::uint32_t refused = (0 - bound) % bound;
    for (;;) {
        const std::uint64_t product = std::uint64_t(Next()) * bound;
        if (std::uint32_t(product) >= refused) return std::uint32_t(product >> 32);
    }
}

}  // namespace

void Random::Seed(std::uint64_t seed) {
    state = seed + 1442695040888963407u;
    Next();
    Next();
}

float Random::Value() { return float(Next() >> 8) / 16777215.0f; }

float Random::Range(float low, float high) {
    const float value = low + (high - low) * Value();
    return std::clamp(value, std::min(low, high), std::max(low, high));  // the sum may exceed an end by rounding
}

int Random::Range(int low, int high) {
    const auto span = std::int64_t(high) - low;
    if (span <= 0) return low;
    return int(low + std::int64_t(Below(std::uint32_t(span))));
}

int Random::Between(int low, int high) {
    const auto span = std::int64_t(high) - low + 1;
    if (span <= 1) return low;
    const std::uint32_t step = span > UINT32_MAX ? Next() : Below(std::uint32_t(span));
    return int(low + std::int64_t(step));
}

/// Tries points in the box around the sphere until one lies inside. This needs no square roots, and points are not denser at the centre.
Vec3 Random::InUnitSphere() {
    for (;;) {
        const float x = Range(-1.0f, 1.0f), y = Range(-1.0f, 1.0f), z = Range(-1.0f, 1.0f);
        if (x * x + y * y + z * z <= 1) return {x, y, z};
    }
}

}  // namespace engine
