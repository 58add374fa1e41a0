#pragma once
#include "engine/math/Math.h"

namespace pimlo {

/// Helpers for headings (see VectorExtensions.h), random chances and comparisons.
struct MathUtil {
    static int AddDirectionIndex(int heading, int offset) { return (heading + offset + 8) % 4; }
    /// The point at this distance along the heading. Invalid headings (not 0..3) do not move.
    static engine::Vec3 MoveByDirectionIndex(int heading, float distance);
    static engine::Vec3 MoveByDirectionIndex(int heading, engine::Vec3 from, float distance);
    static bool IsPast(int heading, engine::Vec3 position, engine::Vec3 target);  // `position` is beyond `target`, seen along the heading

    static float ToPositiveAngle(float angle);  // 0..360, both included; 0 for NaN and infinity
    /// Degrees between v and the same vector with its y replaced by that of `other`.
    static float AngleY(engine::Vec3 v, engine::Vec3 other);

    static bool Chance01(float chance);  // true with this probability: 0 = never, 1 = always
    static float RoundToNearest(float value, float step);
    static bool IsSame(float a, float b);  // equal within 0.01; for game qualities
};

}  // namespace pimlo
