/*
 * Checks the geometric queries on Shape and Walker against results reached in another way. Dice
 * draws shapes and points from a fixed seed, so a failing case number names the same case on the
 * next run. GapTo is compared with a lattice of sample points, CastRay with clipping in double
 * precision, and Overlap with a search that relies on GapTo. If GapTo fails, the tests that use it
 * as a measure fail with it, so look at the distance test first. Sweep has hand-computed cases
 * instead of random ones.
 */
#include <gtest/gtest.h>
#include <glm/gtc/quaternion.hpp>
#include <random>
#include "engine/physics/Shape.h"

namespace engine {

namespace {

/// Random numbers, points, rotations and shapes from a fixed seed.
class Dice {
public:
    // One generator serves all draws, so adding, dropping or reordering a call changes every later
    // shape and point of the same test.
    float Number(float low, float high) { return std::uniform_real_distribution<float>(low, high)(source); }
    Vec3 Point(float reach) { return {Number(-reach, reach), Number(-reach, reach), Number(-reach, reach)}; }
    glm::mat3 Turn() { return glm::mat3_cast(glm::normalize(Quat(Number(-1, 1), Number(-1, 1), Number(-1, 1), Number(-1, 1)))); }
    Shape Solid(Shape::Kind kind) {
        Shape s;
        // The radius set below equals the smallest half size that can be drawn here, so it never
        // exceeds a half extent of the solid.
        s.kind = kind, s.centre = Point(0.5f), s.axes = Turn(), s.half = {Number(0.3f, 1), Number(0.3f, 1), Number(0.3f, 1)};
        // `low` runs from -half.y to 0.8 * half.y, which keeps the low edge of a ramp at or above
        // its bottom and below its high edge.
        s.radius = 0.3f, s.low = Number(-1, 0.8f) * s.half.y;
        // A triangle has no rotation: its three columns are its corners, relative to the centre.
        if (kind == Shape::triangle) s.axes = {Point(1), Point(1), Point(1)};
        return s;
    }

private:
    std::mt19937 source{3};
};

/// Distance between a point and a solid, found by brute force over a lattice of points in the solid.
float SampledDistance(const Shape& s, Vec3 point) {
    constexpr int steps = 24;
    float best = 1e9f;
    for (int i = 0; i <= steps; ++i)
        for (int j = 0; j <= steps; ++j)
            for (int k = 0; k <= (s.kind == Shape::triangle ? 0 : steps); ++k) {
                const Vec3 part = Vec3(i, j, k) / float(steps);
                Vec3 at = s.centre;
                if (s.kind == Shape::triangle) {
                    // The two parts are weights along two edges from the first corner. A sum above
                    // 1 lies beyond the third edge.
                    if (part.x + part.y > 1) continue;
                    at += s.axes[0] + part.x * (s.axes[1] - s.axes[0]) + part.y * (s.axes[2] - s.axes[0]);
                } else {
                    // The top of a ramp falls evenly from half.y at the -z end to `low` at the +z
                    // end. With half.y = 1 and low = 0, the middle (part.z = 0.5) has its top at
                    // 0.5, and the samples there span y from -1 to 0.5.
                    const float top = s.kind == Shape::ramp ? s.half.y + (s.low - s.half.y) * part.z : s.half.y;
                    at += s.axes * Vec3((2 * part.x - 1) * s.half.x, -s.half.y + part.y * (top + s.half.y), (2 * part.z - 1) * s.half.z);
                }
                best = std::min(best, glm::length(point - at));
            }
    return best;
}

}  // namespace

TEST(Shape, DistanceAgreesWithTheSolidsOwnPoints) {
    Dice dice;
    for (Shape::Kind kind : {Shape::box, Shape::ramp, Shape::triangle})
        for (int i = 0; i < 60; ++i) {
            const Shape solid = dice.Solid(kind);
            const Vec3 point = dice.Point(3);
            const Gap gap = GapTo(solid, point);
            // GapTo gives negative distances inside a solid, which samples cannot show, so only
            // points clearly outside are compared.
            if (gap.distance <= 0.01f) continue;
            // The tolerance covers the lattice spacing. A box is at most 2 wide, so steps are at
            // most 2/24 = 0.083 and the nearest sample on a face is within about 0.059 of the true
            // nearest point.
            EXPECT_NEAR(gap.distance, SampledDistance(solid, point), 0.07f) << int(kind) << " " << i;
            EXPECT_NEAR(GapTo(solid, point - gap.normal * gap.distance).distance, 0, 1e-4f) << "the normal leads to the surface";
        }
}

TEST(Shape, RaysAgreeWithPlanesClippedInDoublePrecision) {
    Dice dice;
    for (int i = 0; i < 3000; ++i) {
        const Shape box = dice.Solid(Shape::box);
        const Vec3 from = dice.Point(1.5f), direction = glm::normalize(dice.Point(1));
        // A vector times a rotation matrix equals the transposed matrix times the vector, which
        // brings the start and direction into the box's own frame.
        const glm::dvec3 start = (glm::dvec3(from) - glm::dvec3(box.centre)) * glm::dmat3(box.axes),
                         way = glm::dvec3(direction) * glm::dmat3(box.axes);
        double enter = -1e9, leave = 1e9;
        for (int axis = 0; axis < 3; ++axis) {
            // Distances at which the ray crosses the two planes of this axis. For a half size of
            // 1, a start at 3 and a way of -1 they are 4 and 2, so the ray is between the planes
            // from 2 to 4.
            const double one = (-box.half[axis] - start[axis]) / way[axis], other = (box.half[axis] - start[axis]) / way[axis];
            // The ray is in the box while it is between all three pairs of planes: from the latest
            // entry to the earliest exit.
            enter = std::max(enter, std::min(one, other)), leave = std::min(leave, std::max(one, other));
        }
        if (std::abs(enter - leave) < 0.001 || std::abs(enter) < 0.001) continue;  // grazes an edge or starts on the surface
        const auto touch = CastRay(from, direction, 4, box);
        // A start inside the box has a negative `enter` and counts as no touch.
        ASSERT_EQ(touch.has_value(), enter > 0 && enter < leave && enter < 4) << i;
        if (touch) { EXPECT_NEAR(touch->way, enter, 1e-4) << i; }
    }
}

TEST(Shape, RaysStopOnTheSurfaceOfEveryKind) {
    Dice dice;
    for (Shape::Kind kind : {Shape::box, Shape::ball, Shape::ramp, Shape::capsule, Shape::triangle})
        for (int i = 0; i < 300; ++i) {
            const Shape solid = dice.Solid(kind);
            const Vec3 from = solid.centre + glm::normalize(dice.Point(1)) * 4.0f;
            // The corners of a triangle are offsets from its centre, which need not lie on it, so
            // the ray aims at the mean of the corners.
            const Vec3 aim = kind == Shape::triangle ? solid.centre + (solid.axes[0] + solid.axes[1] + solid.axes[2]) / 3.0f : solid.centre;
            const Vec3 direction = glm::normalize(aim - from);
            // With `low` near -half.y the slope passes close to the centre, so a ray aimed there
            // might only graze the ramp.
            if (kind == Shape::ramp && GapTo(solid, aim).distance > -0.01f) continue;
            const auto touch = CastRay(from, direction, 10, solid);
            ASSERT_TRUE(touch) << int(kind) << " " << i;
            EXPECT_NEAR(GapTo(solid, from + direction * touch->way).distance, 0, 1e-3f) << int(kind) << " " << i;
            // The normal must face the start of the ray, also for a triangle, which can be met
            // from either side.
            EXPECT_LT(glm::dot(touch->normal, direction), 0) << int(kind) << " " << i;
            EXPECT_FALSE(CastRay(from, direction, touch->way - 0.01f, solid)) << "too short";
            EXPECT_FALSE(CastRay(from, -direction, 10, solid)) << "the other way";
        }
}

TEST(Shape, ARayThatStartsInsideOrOnTheSurfaceMeetsNothing) {
    // The starts below are on the top face, inside, and on the bottom face. A start 0.001 above
    // the top is already outside and meets the block.
    const Shape block;
    for (float y : {0.5f, 0.2f, -0.5f}) EXPECT_FALSE(CastRay({0, y, 0}, {0, -1, 0}, 5, block)) << y;
    EXPECT_TRUE(CastRay({0, 0.501f, 0}, {0, -1, 0}, 5, block));
}

/// Two solids overlap if they share a point. The test looks for one by moving a point to both in turn, and skips pairs that barely touch.
TEST(Shape, OverlapAgreesWithSharedPoints) {
    Dice dice;
    int together = 0;
    for (Shape::Kind one : {Shape::box, Shape::ramp, Shape::triangle, Shape::ball, Shape::capsule})
        for (Shape::Kind other : {Shape::box, Shape::ramp, Shape::ball})
            for (int i = 0; i < 100; ++i) {
                Shape a = dice.Solid(one), b = dice.Solid(other);
                b.centre += dice.Point(1.5f);
                float deepest = 1e9f;  // smallest distance to b of any point found in a
                // If `a` contains the centre of `b`, the first reading is already well below zero.
                Vec3 point = b.centre;
                // Stepping to the nearest point of each solid in turn leads to a shared point of
                // two convex solids, or to their closest pair of points if they are apart.
                for (int step = 0; step < 400; ++step) {
                    const Gap toA = GapTo(a, point);
                    if (toA.distance > 0) point -= toA.normal * toA.distance;
                    // Measured after the step into `a`, so the point belongs to `a` and a distance
                    // of zero or less means that it is shared.
                    const Gap toB = GapTo(b, point);
                    deepest = std::min(deepest, toB.distance);
                    if (toB.distance > 0) point -= toB.normal * toB.distance;
                }
                if (deepest > -0.001f && deepest < 0.02f) continue;
                EXPECT_EQ(Overlap(a, b), deepest <= 0) << int(one) << " " << int(other) << " " << i << " " << deepest;
                EXPECT_EQ(Overlap(b, a), Overlap(a, b));
                together += deepest <= 0;
            }
    // Makes sure that the 1500 pairs include enough overlaps for the comparison to mean something.
    EXPECT_GT(together, 200);
}

TEST(Shape, ASweptWalkerStopsAtTheSurfaceAndLeavesFreely) {
    const Walker walker{{0, 0.2f, 2}, 0.5f, 0.2f};
    Shape wall;
    wall.half = {1, 1, 0.5f};
    const auto touch = Sweep(walker, {0, 0, -2}, wall);
    ASSERT_TRUE(touch);
    // The wall's face is at z = 0.5 and the walker reaches 0.2 ahead of 2, which leaves 1.3 to go.
    // `way` is here the share of the motion of 2, so 0.65, not a length.
    EXPECT_NEAR(touch->way, 1.3f / 2, 1e-4f);
    EXPECT_EQ(touch->normal, Vec3(0, 0, 1));
    // A motion of 1.2 ends 0.1 short of the wall.
    EXPECT_FALSE(Sweep(walker, {0, 0, -1.2f}, wall));
    // At 0.7 with a reach of 0.2 this walker already touches the face at 0.5. Moving away from it
    // or along it must not count as a hit.
    const Walker leaning{{0, 0.2f, 0.7f}, 0.5f, 0.2f};
    EXPECT_FALSE(Sweep(leaning, {0, 0, 1}, wall));
    EXPECT_FALSE(Sweep(leaning, {1, 0, 0}, wall)) << "along the wall";
}

}  // namespace engine
