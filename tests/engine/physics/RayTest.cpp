#include <gtest/gtest.h>
#include "engine/physics/Physics.h"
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

    const RayHit hit = Down({0, 0.1f, 0}, 0.3f);
    EXPECT_EQ(hit.object, &floor);
    EXPECT_NEAR(hit.distance, 0.1f, 1e-5f);
    EXPECT_EQ(hit.normal, up3);
    EXPECT_EQ(Down({0, 2, 0}, 5).collider, &volume) << "triggers are met";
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
    EXPECT_TRUE(Down({21.4f, 1.5f, 1.4f}));
    holder.SetLocalScale(one3);
    holder.SetEuler({0, 45, 0});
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
        for (float way : {0.6f, 1.0f, 1.4f}) {
            const RayHit hit = Down(headings[heading] * way + Vec3(0, 2, 0), 5);
            ASSERT_TRUE(hit);
            EXPECT_NEAR(hit.point.y, track.Height(way), 1e-4f) << heading << " " << way;
            EXPECT_LT(glm::dot(hit.normal, headings[heading]), -0.4f) << "leans against the way up";
        }
        world.Clear();
    }
}

}  // namespace engine
