/*
 * Checks that a ray finds the nearest collider in front of it, whatever has just been moved,
 * scaled or switched. Small scenes with known distances come first, and then a large random scene
 * is compared with a plain search through all shapes. No frame is run in between, so each query
 * must see the state of the world as it is at that moment.
 */
#include <gtest/gtest.h>
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Track.h"

namespace engine {

class RayTest : public testing::Test {
protected:
    ~RayTest() override { world.Clear(); }
    static RayHit Down(Vec3 from, float length = 1) { return Physics::Ray(from, {0, -1, 0}, length); }
};

TEST_F(RayTest, FindsTheFloorFromInsideASignVolume) {
    SceneObject& floor = Place("floor", {0, 0, 0});
    floor.SetLayer(3);
    AddBox(floor, {0, -0.5f, 0}, one3);
    SceneObject& sign = Place("sign", {0, 0, 0});
    Collider& volume = AddBox(sign, {0, 0.5f, 0}, one3, true);

    // The volume fills heights 0 to 1 and the ray starts inside it at 0.1. A box is not met from
    // within, so the floor's top at 0 is the first hit.
    const RayHit hit = Down({0, 0.1f, 0}, 0.3f);
    EXPECT_EQ(hit.object, &floor);
    EXPECT_NEAR(hit.distance, 0.1f, 1e-5f);
    EXPECT_EQ(hit.normal, up3);
    EXPECT_EQ(Down({0, 2, 0}, 5).collider, &volume) << "triggers are met";
    // The mask has one bit for each layer; 1 << 3 leaves only layer 3, where the floor is.
    EXPECT_EQ(Physics::Ray({0, 2, 0}, {0, -1, 0}, 5, 1 << 3).object, &floor) << "unless the mask leaves them out";
    EXPECT_FALSE(Down({0, 0, 0}, 5)) << "starts on the surface";
    EXPECT_FALSE(Down({0, 2, 0}, 0.9f)) << "too short";
}

TEST_F(RayTest, SeesEveryChangeOfTheSameFrame) {
    SceneObject& holder = Place("holder", {10, 0, 0});
    SceneObject& block = Place("block", {10, 0, 0}, &holder);
    BoxCollider& box = AddBox(block, {0, -0.5f, 0}, one3);
    EXPECT_EQ(Down({10, 0.5f, 0}).object, &block) << "the object that carries the collider, not its parent";

    holder.SetPosition({20, 1, 0});
    EXPECT_FALSE(Down({10, 0.5f, 0}));
    EXPECT_TRUE(Down({20, 1.5f, 0}));
    holder.SetLocalScale({3, 1, 3});
    // Three times as wide, the block covers 18.5 to 21.5, so 21.4 is now inside.
    EXPECT_TRUE(Down({21.4f, 1.5f, 1.4f}));
    holder.SetLocalScale(one3);
    holder.SetEuler({0, 45, 0});
    // Turned by 45 degrees, the corner of the unit block points along x and reaches 0.707, while
    // the old corner at 0.45, 0.45 is 0.64 from the centre, where the side is only 0.5 away.
    EXPECT_TRUE(Down({20.65f, 1.5f, 0}));
    EXPECT_FALSE(Down({20.45f, 1.5f, 0.45f}));
    box.SetSize({3, 1, 3});
    EXPECT_TRUE(Down({20.45f, 1.5f, 0.45f}));

    box.SetEnabled(false);
    EXPECT_FALSE(Down({20, 1.5f, 0}));
    box.SetEnabled(true);
    holder.SetActive(false);
    EXPECT_FALSE(Down({20, 1.5f, 0}));
    holder.SetActive(true);
    EXPECT_TRUE(Down({20, 1.5f, 0}));
    world.Destroy(holder);
    EXPECT_FALSE(Down({20, 1.5f, 0})) << "at once, though its last hooks have not come yet";
}

TEST_F(RayTest, FindsTheSurfaceOfSlopesOfAllHeadings) {
    for (int heading = 0; heading < 4; ++heading) {
        const Track track{{0, 2, 0}, heading};
        track.Build();
        // All three ways lie on the second block, which spans 0.5 to 1.5 and carries the rise.
        for (float way : {0.6f, 1.0f, 1.4f}) {
            const RayHit hit = Down(headings[heading] * way + Vec3(0, 2, 0), 5);
            ASSERT_TRUE(hit);
            EXPECT_NEAR(hit.point.y, track.Height(way), 1e-4f) << heading << " " << way;
            EXPECT_LT(glm::dot(hit.normal, headings[heading]), -0.4f) << "leans against the way up";
        }
        world.Clear();
    }
}

TEST_F(RayTest, FindsTheNearestOfManyHoweverFarAndWhicheverWay) {
    std::mt19937 source(5);
    const auto number = [&](int low, int high) { return float(std::uniform_int_distribution(low, high)(source)); };
    std::vector<Shape> shapes;
    for (int i = 0; i < 500; ++i) {
        // Most of them end exactly on the borders between blocks, as roads do; every fiftieth is a large plate.
        const Vec3 at{number(-60, 60), number(-2, 2), number(-60, 60)},
            size = i % 50 ? Vec3(number(1, 3), 1, number(1, 3)) : Vec3(12, 1, 9);
        AddBox(Place("box", at), zero3, size);
        shapes.push_back({.centre = at, .half = size * 0.5f});
    }
    int hits = 0;
    for (int i = 0; i < 3000; ++i) {
        // Halves plus a small offset keep the starts off the planes in which the boxes end, where
        // rounding could decide between hit and miss.
        const Vec3 from{number(-120, 120) / 2 + 0.013f, number(-3, 3) + 0.2f, number(-120, 120) / 2 + 0.007f};  // grazes no corner
        // Every third ray runs almost along x or y, with a tiny part in z, to try directions that
        // are nearly parallel to an axis.
        const Vec3 way = Normalised({number(-4, 4), number(-1, 1) / 8, i % 3 ? number(-4, 4) : 0.01f});
        const float length = number(1, 150);
        float nearest = length;
        for (const Shape& shape : shapes)
            if (const auto touch = CastRay(from, way, nearest, shape)) nearest = touch->way;
        const RayHit hit = Physics::Ray(from, way, length);
        // A miss counts as the full length on both sides, so one comparison covers hits and
        // misses.
        ASSERT_NEAR(hit ? hit.distance : length, nearest, 1e-3f) << i;
        hits += bool(hit);
    }
    // Without enough hits the comparison would prove little, as two misses always agree.
    EXPECT_GT(hits, 500);
}

}  // namespace engine
