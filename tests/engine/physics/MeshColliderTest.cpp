/*
 * Checks that a mesh can serve as ground for rays and cars, and that objects under a UI root stay
 * out of the world's physics. The slope is turned and joined to a flat road to see that a car
 * crosses from one to the other without a bump.
 */
#include <gtest/gtest.h>
#include "engine/draw/Mesh.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Track.h"

namespace engine {

/// A slope of two triangles, one block long and half a block high.
static std::shared_ptr<const Mesh> Slope() {
    MeshData data;
    for (Vec3 at : {Vec3(-0.5f, 0, 0.5f), Vec3(0.5f, 0, 0.5f), Vec3(-0.5f, 0.5f, -0.5f), Vec3(0.5f, 0.5f, -0.5f)})
        data.corners.push_back({at});
    // The corners of both triangles run counterclockwise seen from above, so their normals point
    // up.
    data.triangles = {0, 1, 2, 2, 1, 3};
    return std::make_shared<const Mesh>(std::move(data));
}

TEST(MeshCollider, IsDrivenOnAndMetByRays) {
    SceneObject& slope = Place("slope", {0, 0, -2});
    slope.SetEuler({0, 90, 0});
    slope.Add<MeshCollider>().SetMesh(Slope());
    SceneObject& other = Place("other", {5, 0, 0});
    // Both colliders use one mesh in different poses. The first is turned and rises towards -x,
    // the second rises towards -z, so each ray must give 0.25 - x / 2, such as 0.45 for -0.4.
    other.Add<MeshCollider>().SetMesh(slope.Get<MeshCollider>()->GetMesh());
    for (float x : {-0.4f, 0.1f, 0.4f}) {
        EXPECT_NEAR(Physics::Ray({x, 3, -2}, {0, -1, 0}).point.y, 0.25f - x / 2, 1e-4f);
        EXPECT_NEAR(Physics::Ray({5 + x, 3, x}, {0, -1, 0}).point.y, 0.25f - x / 2, 1e-4f);
    }
    // The road reaches to 0.49 and the slope begins at 0.5, so they overlap by 0.01 and leave no
    // gap.
    Track{{0, 0}, 1, {1.99f, 0, -2}}.Build();
    auto& car = Place("car", {2, 0, -2}).Add<CharacterController>();
    for (float x = 2; x > -0.2f; x -= 0.03f) {
        const auto contacts = car.Move({-0.03f, -0.0002f, 0});
        EXPECT_TRUE(contacts.below && !contacts.sides) << x;
    }
    EXPECT_GT(car.Owner().Position().y, 0.3f);
    world.Clear();
}

TEST(Physics, WhatStandsInTheUiMeetsNothingOfTheWorld) {
    SceneObject& ui = world.Create("UI Root");
    UiRoots::Add(ui);
    SceneObject& panel = world.Create("panel", &ui);
    AddBox(panel, zero3, {10, 10, 0.1f});
    SceneObject& model = Place("model", {0, 0, 5});
    AddBox(model, zero3, one3);
    EXPECT_EQ(Physics::Ray({0, 0, -5}, {0, 0, 1}).object, &model) << "a ray in the lobby passes through an open panel";
    auto& car = Place("car", {0, 0, -2}).Add<CharacterController>();
    EXPECT_FALSE(car.Move({0, 0, 4}).sides);
    model.SetParent(&ui);
    EXPECT_FALSE(Physics::Ray({0, 0, -5}, {0, 0, 1}, 4)) << "a model that moves into the UI leaves the world";
    // The root is taken off the list before Clear destroys the object.
    UiRoots::Remove(ui);
    world.Clear();
}

}  // namespace engine
