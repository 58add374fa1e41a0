/*
 * Checks how scene objects turn, move and scale, alone and below a parent, and how the quaternion
 * helpers treat awkward input. The fixture's tests create objects in the shared world, write a
 * pose through one method and read it back through another, so that a wrong conversion between
 * local and world values shows. One test watches moves through a MovedList instead. Angles are in
 * degrees, and comparisons leave room for float rounding.
 */
#include <cmath>
#include <random>
#include "engine/scene/Actor.h"
#include "engine/scene/Moved.h"

using namespace engine;

class PlacementTest : public SceneTest {
protected:
    static void ExpectNear(Vec3 a, Vec3 b, float most = 1e-4f) { EXPECT_LT(glm::distance(a, b), most) << a.x << "," << a.y << "," << a.z; }
};

TEST_F(PlacementTest, HeadingsDriveAlongMinusZThenMinusX) {
    SceneObject& car = world.Create("car");
    // The table holds the negated Forward for yaws of 0, 90, 180 and 270 degrees. Forward itself
    // is +z at yaw 0 and +x at yaw 90, and 270 has to read back as 270, not as -90.
    const Vec3 ways[] = {{0, 0, -1}, {-1, 0, 0}, {0, 0, 1}, {1, 0, 0}};
    for (int i = 0; i < 4; ++i) {
        car.SetEuler({0, float(i) * 90, 0});
        ExpectNear(-car.Forward(), ways[i]);
        Vec3 back = car.Euler();
        EXPECT_NEAR(back.y, float(i) * 90, 0.0005);
        EXPECT_NEAR(back.x, 0, 0.00005);
        EXPECT_NEAR(back.z, 0, 0.00005);
    }
    car.SetEuler({30, 0, 0});
    EXPECT_GT(-car.Forward().y, 0);  // the nose is up
}

TEST_F(PlacementTest, AnglesReadAndWrittenBackForMinutesDoNotDrift) {
    std::mt19937 random(5);
    SceneObject &turned = world.Create("turned"), &car = world.Create("car"), &below = world.Create("below", &turned);
    turned.SetEuler({10, 77, 3});
    for (SceneObject* object : {&car, &below}) {
        for (int round = 0; round < 20; ++round) {
            float yaw = std::uniform_real_distribution<float>(0, 360)(random);
            object->SetEuler({26.56506f, yaw, 0});
            for (int i = 0; i < 10000; ++i) {
                Vec3 angles = object->Euler();
                // The tiny roll that rounding leaves is cleared before each write, so it cannot
                // add up over the 10000 rounds. For below, each write also passes through the
                // rotation of the turned parent.
                angles.z = 0;
                object->SetEuler(angles);
            }
            EXPECT_NEAR(object->Euler().x, 26.56506f, 0.0005);
            EXPECT_NEAR(object->Euler().y, yaw, 0.0005);
        }
    }
}

TEST_F(PlacementTest, AWriteShowsAtOnceBelowAndWorldWritesRespectTheParent) {
    SceneObject &parent = world.Create("parent"), &child = world.Create("child", &parent), &deep = world.Create("deep", &child);
    child.SetLocalPosition({0, 0, 2});
    deep.SetLocalPosition({1, 0, 0});
    ExpectNear(deep.Position(), {1, 0, 2});
    parent.SetEuler({0, 90, 0});
    parent.SetLocalScale({2, 2, 2});
    // From (1,0,2) the scale makes (2,0,4), and the yaw of 90 turns z into x and x into -z, which
    // gives (4,0,-2).
    ExpectNear(deep.Position(), {4, 0, -2});
    ExpectNear(deep.WorldScale(), {2, 2, 2});
    ExpectNear(deep.ToLocal(deep.ToWorld({1, 2, 3})), {1, 2, 3});

    deep.SetPosition({5, 5, 5});
    ExpectNear(deep.Position(), {5, 5, 5});
    deep.SetEuler({0, 10, 0});
    ExpectNear(deep.Euler(), {0, 10, 0}, 1e-3f);
    deep.LookAt({5, 5, 9});
    ExpectNear(deep.Forward(), {0, 0, 1});
    // An inactive parent still carries its children: scale and yaw turn the local (0,0,2) into
    // (4,0,0), and with (1,1,1) added that is (5,1,1).
    parent.SetActive(false);
    parent.SetPosition({1, 1, 1});
    ExpectNear(child.Position(), {5, 1, 1});
}

TEST_F(PlacementTest, ThreeWaysToANewParent) {
    SceneObject &parent = world.Create("parent"), &child = world.Create("child");
    parent.Place({1, 2, 3}, FromEuler({0, 90, 0}));
    parent.SetLocalScale(Vec3(2));
    child.Place({5, 0, 0}, FromEuler({0, 30, 0}));
    // Without a Placing the world pose is kept, so the local scale becomes 1 / 2 = 0.5. KeepLocal
    // then carries that 0.5 over to the top level, and Reset drops the local values, which puts
    // the child at the parent's own position.
    child.SetParent(&parent);
    ExpectNear(child.Position(), {5, 0, 0});
    ExpectNear(child.Euler(), {0, 30, 0}, 1e-3f);
    ExpectNear(child.WorldScale(), Vec3(1));
    child.SetParent(nullptr, Placing::KeepLocal);
    ExpectNear(child.LocalScale(), Vec3(0.5f));
    child.SetParent(&parent, Placing::Reset);
    ExpectNear(child.Position(), {1, 2, 3});

    SceneObject& flat = world.Create("a panel that grows from nothing");
    flat.SetLocalScale({0, 1, 1});
    SceneObject& other = world.Create("other");
    other.SetPosition({1, 2, 3});
    // A world x cannot be divided by a scale of 0. The local x becomes 0 and the local scale stays
    // 1, instead of infinities or NaN.
    other.SetParent(&flat);
    ExpectNear(other.LocalPosition(), {0, 2, 3});
    ExpectNear(other.LocalScale(), {1, 1, 1});
    ExpectNear(child.LocalScale(), Vec3(1));
}

TEST_F(PlacementTest, FollowersLearnOnceWhatMoved) {
    SceneObject &parent = world.Create("parent"), &child = world.Create("child", &parent), &still = world.Create("still");
    MovedList list;
    Follower a, b;
    // Following counts as a first report, so the first Take names both indexes.
    a.Follow(child, list, 1);
    b.Follow(still, list, 2);
    std::vector<std::uint32_t> moved;
    auto take = [&] {
        moved.clear();
        list.Take([&](Follower& follower) { moved.push_back(follower.index); });
        return moved;
    };
    EXPECT_EQ(take(), (std::vector<std::uint32_t>{1, 2}));
    parent.SetPosition({1, 0, 0});
    // Two writes between two takes yield one report, and a write to the parent reports the child.
    parent.SetPosition({2, 0, 0});
    EXPECT_EQ(take(), (std::vector<std::uint32_t>{1}));
    parent.SetPosition({3, 0, 0});  // reported again although nobody has read the position in between
    EXPECT_EQ(take(), (std::vector<std::uint32_t>{1}));
    still.SetLayer(3);
    EXPECT_EQ(take(), (std::vector<std::uint32_t>{2}));
    parent.SetPosition({4, 0, 0});
    // Stop also withdraws a report that is still waiting in the list.
    a.Stop();
    EXPECT_EQ(take(), (std::vector<std::uint32_t>{}));
}

TEST(Rotations, OddOnesAreHarmless) {
    // The length is about 0.99, not 1. Taken as it is, the sine of the pitch would be 2 * 0.7 *
    // 0.7 = 0.98 and the angle about 78.5 degrees.
    Quat long_ = MakeQuat(0.7f, 0, 0, 0.7f);
    EXPECT_LT(glm::distance(ToEuler(long_), Vec3(90, 0, 0)), 1e-3f);
    EXPECT_TRUE(AlmostEqual(LookAlong({0, 0, 0}), noRotation));
    // Straight up, a cross product with the up axis is zero and gives no sideways direction, so
    // this case needs its own answer. The opposite vectors in FromTo below have the same trouble.
    EXPECT_LT(glm::distance(LookAlong({0, 1, 0}) * forward3, up3), 1e-5f);
    EXPECT_LT(glm::distance(LookAlong({3, 1, -2}) * forward3, Normalised(Vec3(3, 1, -2))), 1e-5f);
    EXPECT_LT(glm::distance(FromTo({0, 0, 1}, {0, 0, -1}) * forward3, Vec3(0, 0, -1)), 1e-5f);
    EXPECT_TRUE(AlmostEqual(Slerp(noRotation, FromEuler({0, 90, 0}), 0.5f), FromEuler({0, 45, 0})));
    // A share beyond 1 is held at 1, so 7 ends at the target.
    EXPECT_TRUE(AlmostEqual(Slerp(noRotation, FromEuler({0, 90, 0}), 7), FromEuler({0, 90, 0})));
    EXPECT_FLOAT_EQ(AngleBetween(Vec3(0, 0, 1), Vec3(0, -2, 0)), 90);
    // Rounding errors just below zero become 0, not 360 degrees.
    EXPECT_EQ(ToEuler(FromEuler({-0.00001f, 0, -0.00001f})), Vec3(0));
}
