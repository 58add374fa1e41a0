/*
 * Moves and compares points along grid headings, and normalises angles, draws chances and rounds
 * numbers. Headings are checked before they index Constants::DIRECTIONS.
 */
#include "core/extensions/MathUtil.h"
#include <cmath>
#include "core/constants/Constants.h"
#include "engine/text/Numbers.h"
#include "engine/text/Random.h"

namespace pimlo {

using engine::Vec3;

Vec3 MathUtil::MoveByDirectionIndex(int heading, float distance) { return MoveByDirectionIndex(heading, Vec3(0), distance); }

Vec3 MathUtil::MoveByDirectionIndex(int heading, Vec3 from, float distance) {
    if (heading < 0 || heading > 3) return from;
    return from + Constants::DIRECTIONS[heading] * distance;
}

bool MathUtil::IsPast(int heading, Vec3 position, Vec3 target) {
    if (heading < 0 || heading > 3) return false;
    // Projects the offset onto the heading: sideways distance does not count, and a position level
    // with the target is not past it.
    return glm::dot(position - target, Constants::DIRECTIONS[heading]) > 0;
}

float MathUtil::ToPositiveAngle(float angle) {
    if (!std::isfinite(angle)) return 0;
    if (angle >= 0 && angle <= 360) return angle;
    float rest = std::fmod(angle, 360.f);
    // Positive full turns stay at 360: 720 gives 360, but -720 gives 0 and -90 gives 270.
    if (angle > 0) return rest == 0 ? 360 : rest;
    return rest < 0 ? rest + 360 : rest;
}

float MathUtil::AngleY(Vec3 v, Vec3 other) { return engine::AngleBetween(v, Vec3(v.x, other.y, v.z)); }

bool MathUtil::Chance01(float chance) {
    float drawn = engine::Random::Value();
    // Without the first test, a drawn 0 would pass a chance of 0.
    return chance > 0 && chance >= drawn;
}

// For example, 7.3 with step 0.5 is 14.6 steps, rounded to 15, which gives 7.5.
float MathUtil::RoundToNearest(float value, float step) { return float(engine::RoundToInt(value / step)) * step; }
bool MathUtil::IsSame(float a, float b) { return std::abs(a - b) < 0.01f; }

}  // namespace pimlo
