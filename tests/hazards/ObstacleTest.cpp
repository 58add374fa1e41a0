/*
 * Drives a car towards obstacles from the game's own resources and checks what a collision costs
 * it. Each test begins with Meet, which lays the road and sets the obstacle in the car's way
 * before the car starts. The collision tests then run frames until an event is heard or the
 * obstacle turns inactive, and read what is left of speed and energy. Untouched energy is 6.
 */
#include "../modes/car/TestCar.h"
#include "core/Game.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/BlobShadow.h"
#include "engine/scene/SceneObject.h"
#include "hazards/items/ItemActionManager.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/counting/ScoreManager.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ShieldParam.h"

using namespace pimlo;

/// A car drives towards an obstacle on the road.
struct ObstacleTest : TestCar {
    void Meet(const char* name) {
        Road({0, 0, 0}, 0, 30);
        obstacle = ResourceAssetService::CreateGameObject(track, name);
        obstacle->SetPosition({0, 0, -5});
        Start();
        Drive(0.5f);
    }
    engine::Ref<SceneObject> obstacle;
};

TEST_F(ObstacleTest, AConeCostsTimeAndFliesAway) {
    Meet("GameKit/Obstacle/PO_T1_001_Cone");
    Drive(1);
    // Taken after 1.5 s of driving; the cone has to cost over a quarter of it.
    const float before = param->move->speed;
    ASSERT_TRUE(DriveUntil([&] { return Heard(PimloEventType::HIT_OBSTACLE) > 0; }));
    EXPECT_LT(param->move->speed, before * 0.75f);
    EXPECT_TRUE(DriveUntil([&] { return !obstacle->IsActive(); }));
    Drive(1);
    EXPECT_EQ(param->energy->remains, 6);
}

TEST_F(ObstacleTest, AShieldKeepsTheCarWhole) {
    Meet("GameKit/Obstacle/PO_T1_001_Cone");
    car->UseItem(TYPE_ITEM::shield);
    ASSERT_TRUE(param->shield->Active());
    ASSERT_TRUE(DriveUntil([&] { return !obstacle->IsActive(); }));
    EXPECT_FALSE(param->shield->Active());
    EXPECT_EQ(param->energy->remains, 6);
}

TEST_F(ObstacleTest, ThornsCostAHeartOnce) {
    Meet("GameKit/Obstacle/PO_T1_006_Spike");
    ASSERT_TRUE(DriveUntil([&] { return Heard(PimloEventType::BATTERY_DAMAGE) > 0; }));
    // A hit takes 2 of 6. The 2 s after it give a second hit time to show, which would leave 2.
    Drive(2);
    EXPECT_FALSE(obstacle->IsActive());
    EXPECT_EQ(param->energy->remains, 4);
}

/// Round shadows are drawn at the two lowest picture qualities, at which moving obstacles have none.
TEST_F(ObstacleTest, AWolfHasNoRoundShadow) {
    Meet("gamekit/game1/PO_T6_Wolf_C01");
    const auto* shadow = obstacle->GetBelow<engine::BlobShadow>(true);
    ASSERT_TRUE(shadow);
    EXPECT_FALSE(shadow->IsEnabled());
}

/// Items with a duration end by themselves, and when the car dies.
TEST_F(ObstacleTest, AGiantCarCrashesWhatStandsInItsWayAndShrinksAgain) {
    Meet("GameKit/Obstacle/PO_T1_001_Cone");
    car->UseItem(TYPE_ITEM::giant, 3);
    Drive(0.6f);
    EXPECT_NEAR(car->Owner().LocalScale().x, 1.5f, 0.01f);
    ASSERT_TRUE(DriveUntil([&] { return !obstacle->IsActive(); }));
    EXPECT_EQ(param->energy->remains, 6);
    // The 0.6 s above and these 3 s exceed the item's duration of 3 s.
    Drive(3);
    EXPECT_NEAR(car->Owner().LocalScale().x, 1, 0.01f);
    EXPECT_FALSE(param->isGiantMode);

    // Nine seconds are not over when the car dies, so it is the death that ends this item.
    car->UseItem(TYPE_ITEM::score2x, 9);
    EXPECT_TRUE(game->mgrScore->doubleScore);
    car->ProcDead(TYPE_GAMEOVER::exit);
    EXPECT_FALSE(game->mgrScore->doubleScore);
}
