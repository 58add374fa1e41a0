/*
 * Boxes for overlap tests and for growing a box around others; `low` must not exceed `high` on any
 * axis.
 */
#pragma once
#include <glm/common.hpp>
#include "engine/math/Math.h"

namespace engine {

/// An axis-aligned box.
struct Bounds {
    Vec3 low{0}, high{0};

    Vec3 Centre() const { return (low + high) * 0.5f; }
    Vec3 Size() const { return high - low; }
    // Boxes that merely touch also meet, since the comparisons include equality.
    bool Meets(const Bounds& other) const {
        return low.x <= other.high.x && other.low.x <= high.x && low.y <= other.high.y && other.low.y <= high.y && low.z <= other.high.z &&
               other.low.z <= high.z;
    }
    void Add(const Bounds& other) { low = glm::min(low, other.low), high = glm::max(high, other.high); }
};

}  // namespace engine
