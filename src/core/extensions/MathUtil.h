#pragma once
#include "engine/math/Math.h"

namespace pimlo {

/// Headings (see VectorExtensions.h), chance and comparisons.
struct MathUtil {
    static int AddDirectionIndex(int heading, int offset) { return (heading + offset + 8) % 4; }
    /// So far along the heading; no heading, no way.
    static engine::Vec3 MoveByDirectionIndex(int heading, float distance);
    static engine::Vec3 MoveByDirectionIndex(int heading, engine::Vec3 from, float distance);
    static bool IsPast(int heading, engine::Vec3 position, engine::Vec3 target);

    static float ToPositiveAngle(float angle);  // 0..360, both ends included; 0 if it is no number
    /// Between a vector and the same one at the height of the other.
    static float AngleY(engine::Vec3 v, engine::Vec3 other);

    static bool Chance01(float chance);  // 0: never, 1: always
    static float RoundToNearest(float value, float step);
    static bool IsSame(float a, float b);  // within 0.01: game qualities
};

}  // namespace pimlo
