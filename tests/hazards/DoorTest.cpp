// The doors in the shipped start and finish gates.
#include <gtest/gtest.h>
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "hazards/signs/gates/PimloDoor.h"

using namespace pimlo;
using engine::SceneObject;
using engine::Vec3;
using engine::world;

TEST(Door, LetsTheCarInAndItsPetAfterIt) {
    world.Clear();
    SceneObject& sign = *ResourceAssetService::CreateGameObject("GameKit/Signs/P_Sign_00_StartPoint");
    // Away from the origin, so that a car or pet left at its starting place cannot pass for one
    // that was brought to the sign.
    sign.SetPosition({5, 0, 0});
    world.Frame(0.01f);
    PimloDoor& door = *sign.GetBelow<PimloDoor>(true);
    EXPECT_FALSE(door.Owner().IsActive()) << "it waits for the count";

    SceneObject &car = world.Create("car"), &pet = world.Create("pet");
    // Steps the world by 0.01 s and places car and pet once at the end, so the positions checked
    // belong to the last step.
    const auto run = [&](float seconds) {
        for (int i = 0; i < int(seconds * 100); ++i) world.Frame(0.01f);
        door.SyncPosition(car, &pet);
    };
    door.PlayAnimation_Start();
    // The checks lie on both sides of the delay, 0.05 s before it and about as much after.
    run(door.Delay() - 0.05f);
    EXPECT_FALSE(door.IsSync()) << "a car that asks now stays hidden";
    run(0.1f);
    EXPECT_TRUE(door.IsSync());
    EXPECT_LT(car.Position().y, -1) << "out of the clouds";
    run(1.3f);
    EXPECT_LT(glm::distance(car.Position(), sign.Position()), 0.01f);
    // The pet stands half a block behind the car, on the positive z side.
    EXPECT_LT(glm::distance(pet.Position(), sign.Position() + Vec3(0, 0, 0.5f)), 0.01f);
    const SceneObject& wing = *door.Owner().Child("Falling/Wings/Left");
    EXPECT_GT(wing.LocalEuler().y, 90) << "open";

    // Without a pet, the call must leave the one from before where it is.
    pet.SetPosition(Vec3(0));
    door.SyncPosition(car, nullptr);
    EXPECT_EQ(pet.Position(), Vec3(0));
    world.Clear();
}
