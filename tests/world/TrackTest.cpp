/*
 * Checks a built track and what moves on it: falling, finding the road, gates, items and progress
 * along the road path. Index() builds a map through TestTrack and then ties a TrackManager, the
 * game mode and a car together. These belong to objects of the world, so a second Index() replaces
 * them, and pointers taken before it no longer hold. The static fields of Game outlive a test, so
 * the tests that set them put most of them back by hand.
 */
#include <gmock/gmock.h>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "hazards/items/ItemBase.h"
#include "hazards/items/Pickups.h"
#include "hazards/moving/MovingBlock.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/signs/gates/SignGates.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "world/TestTrack.h"
#include "world/track/RoadPathChecker.h"
#include "world/track/TrackManager.h"

using namespace pimlo;
using engine::SceneObject;
using engine::Vec3;
using engine::world;

namespace {

/// A small track with a game and a car on it.
struct Track : TestTrack {
    // Records are split by @. The floor o:5 is 0.5 high around y -0.25, so its top lies at 0. The
    // block d:10:9 hangs under lift 9, and the points behind # are the road path.
    const std::string map =
        "0|Stage|0|3|||-1@1@m:1|P_Sign_00_StartPoint|0,0,0|2|S@b:2|P_Road_01_C01|0,0,0|0|1|@b:3|P_Road_01_C01|0,-1,9|0|1|@"
        "a:4|P_BlockA01|3,0,0|0|1|v@o:5|floor|0,0,5|0|0,-0.25,0|1,0.5,20@j:6|PO_T1_001_Cone|0,0,4|0@j:7|PO_T1_001_Cone|0,1.3,6|0@"
        "f:8|PI_Coin|0,1,2|0@z:9|lift|9,0,0|0|1,0,0|0@d:10:9|P_Road_Moving_01|9,5,0|0#0,0,2|2@0,0,4|2@0,0,6|3";

    void Index(const std::string& text) {
        // Comes first because it clears the world, which would take the car and the manager along.
        Build(text);
        G::ED = std::make_unique<EventDispatcher>();
        game = world.FindComponent<GameModeBase>();
        game->mgrTrack = std::make_unique<TrackManager>(*game);
        track = game->mgrTrack.get();
        track->Init(*root);
        car = ResourceAssetService::CreateGameObject("carkit/car1/PU_GA_Car001")->Get<CarActor>();
        car->ctlGame = game;
        car->isActor = true;
        game->ctlCar = car;
    }
    ~Track() override {
        // The game goes with the world, and its TrackManager with it, while the dispatcher still
        // exists.
        world.Clear();
        G::ED = nullptr;
    }

    engine::Ref<GameModeBase> game;
    TrackManager* track = nullptr;
    engine::Ref<CarActor> car;
};

}  // namespace

TEST_F(Track, KnowsWhereCarsFallAndWhereRoadIs) {
    Index(map);
    SceneObject& body = car->Owner();
    // The lowest block is at y -1, and a car only counts as falling when it is 2 below that.
    EXPECT_FLOAT_EQ(track->YMin(), -3);
    body.SetPosition({0, -2.9f, 0});
    EXPECT_FALSE(track->IsFalling(body));
    body.SetPosition({0, -3.1f, 0});
    EXPECT_TRUE(track->IsFalling(body));

    body.SetPosition({3.2f, 0.5f, 0.2f});  // on top of the ground block
    // With true only road counts, with false the ground block does, too.
    EXPECT_FALSE(track->IsLocatedOnRoad(body, true));
    EXPECT_TRUE(track->IsLocatedOnRoad(body, false));
    Game::triggeredSign = world.FindComponent<SignStart>();
    EXPECT_TRUE(track->IsLocatedOnRoad(body, true)) << "a sign is about to take it away";
    Game::triggeredSign = nullptr;

    // The first point is far from the lift, the second half a block above the place of the block
    // that it carries.
    const Vec3 sides[2] = {{0, 0, 0}, {9, 5.5f, 0}};
    EXPECT_EQ(track->GetMovingFloor(true, sides), root->Child("_Moving/lift")->Get<MovingBlock>());
    EXPECT_FALSE(track->GetMovingFloor(false, sides));
}

TEST_F(Track, AlwaysHasBothGates) {
    Index(map);
    EXPECT_EQ(track->LapCount(), 1);
    // The map names no end gate, so the track adds one and keeps it hidden until it takes over
    // from the start gate.
    EXPECT_EQ(track->FinishSignTransform()->name, "P_Sign_00_EndPoint");
    EXPECT_FALSE(track->FinishSignTransform()->IsActive());
    track->ReplaceStartSignToEndSign();
    EXPECT_TRUE(track->EndSignTransform()->IsActive());
    EXPECT_FALSE(track->StartSignTransform()->IsActive());
    Index("0|Stage|0|3|||-1@1@b:1|P_Road_01_C01|5,0,7|0|1|");
    // Without a gate in the map, the start lies on its only road block.
    EXPECT_EQ(track->StartSignTransform()->Position(), Vec3(5, 0, 7));
    EXPECT_EQ(track->GetStartPosition(3, false), Vec3(5, 0, 7)) << "the template has no places for others";
}

TEST_F(Track, ObstaclesBecomeItemsWithAShadow) {
    Index(map);
    EXPECT_EQ(track->FindClosestObstacle(Vec3(0, 0, 40), 1), nullptr);
    ASSERT_TRUE(track->FindClosestObstacle(Vec3(0, 0, 4), 1));
    track->SetItemColliderScale(5);  // a magnet runs
    track->ReplaceObs2Item(Vec3(0, 0, 4), 1, TYPE_ITEM::coin);
    SceneObject* coin = root->Child("_Obstacle/PI_Coin");
    ASSERT_TRUE(coin);
    EXPECT_FLOAT_EQ(coin->Get<engine::SphereCollider>()->Radius(), 2.5f) << "the new one feels the magnet, too";
    EXPECT_FLOAT_EQ(root->Child("_Item/PI_Coin")->Get<engine::SphereCollider>()->Radius(), 2.5f);
    EXPECT_FLOAT_EQ(coin->Position().y, 0.4f) << "over the road, as all pickups";
    ASSERT_TRUE(coin->ChildWithPart("PF_Shadow"));
    EXPECT_FLOAT_EQ(coin->ChildWithPart("PF_Shadow")->Position().y, 0);
    EXPECT_FALSE(root->Child("_Obstacle")->ChildAt(0)->IsActive());
    // The second cone, at y 1.3 and z 6, is about 2.4 away from the given point, and the radius is
    // 1.
    EXPECT_TRUE(root->Child("_Obstacle")->ChildAt(1)->IsActive()) << "too far away";
    SceneObject& shelf = world.Create("shelf");
    track->CreateItem(TYPE_ITEM::coin, {0, 1.3f, 6}, &shelf);
    EXPECT_EQ(shelf.ChildAt(0)->ChildCount(), 0u) << "too high for a shadow";
    track->CreateItem(TYPE_ITEM::magnet, {0, 0.4f, 6}, &shelf);
    SceneObject& magnet = *shelf.ChildAt(1);
    EXPECT_TRUE(magnet.ChildWithPart("PF_Shadow"));
    magnet.Get<ItemBase>()->DoGet(*root);
    EXPECT_FALSE(magnet.ChildWithPart("PF_Shadow")) << "the shadow does not fly along";
}

TEST_F(Track, CarsKnowHowFarTheyAre) {
    Index(map);
    RoadPathChecker& way = *(car->roadPathChecker = std::make_unique<RoadPathChecker>(*car, roadPath));
    way.Update({0, 0, 1.5f});
    // The car is 0.5 short of the first point at z 2, and the 300 fits 100 for each of the three
    // points of the path.
    EXPECT_FLOAT_EQ(way.Score(), 300.5f);

    SceneObject& trigger = *root->Child("_RP_002");
    EXPECT_EQ(trigger.Position(), Vec3(0, 0, 4));
    auto& body = car->Owner().Add<engine::BoxCollider>();
    // The trigger can tell by this entry which car a collider belongs to.
    IdentityQuery::instance().cars[body.id] = car.Get();
    car->Owner().SetPosition({0, 0, 4});
    Game::isPaused = true;
    Frame();
    EXPECT_EQ(way.PathIdx(), 0) << "the game is paused, and not ready";
    // Leaves the trigger, so that the return below is a new touch.
    car->Owner().SetPosition({0, 9, 4});
    Frame();
    Game::isPaused = false;
    Game::isReady = game->isStageLoaded = car->isReady = true;
    car->Owner().SetPosition({0, 0, 4});
    Frame();
    // The trigger at z 4 is the point with index 1, so touching it makes the car head for index 2
    // at z 6.
    EXPECT_EQ(way.PathIdx(), 2);
    EXPECT_EQ(way.Position(), Vec3(0, 0, 6));
    way.SetPathIndex(7);
    EXPECT_EQ(way.PathIdx(), 2) << "there is nothing behind the last point";

    track->FinishSignTransform()->Place({0, 0, 6}, engine::FromEuler({0, 270, 0}));
    way.Reset(2);
    // With the finish gate on the last point, the target moves on by 1 along x instead of staying
    // in the gate.
    EXPECT_EQ(way.Position(), Vec3(1, 0, 6)) << "a car drives on through the gate";
    EXPECT_EQ(RoadPathChecker(*car, "").Score(), 0);
    Game::isReady = false;
}
