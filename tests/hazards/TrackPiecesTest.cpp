// Things on a track that signs start: moving blocks, shooters, and roads that appear and disappear.
#include "core/Game.h"
#include "core/extensions/VectorExtensions.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/Animation.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "hazards/TestHazards.h"
#include "hazards/moving/MovingBlock.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleControl.h"
#include "hazards/signs/SignTriggers.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "world/track/TrackManager.h"
#include "world/track/builders/BuilderUtil.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;

struct TrackPieces : TestHazards {
    // Puts the piece 50 units to the side of the road's start, away from the car's lane, and runs
    // a frame so that tests get it after its first update.
    SceneObject& Make(const char* path, Vec3 at = {50, 0, 0}) {
        SceneObject& made = *ResourceAssetService::CreateGameObject(track, path);
        made.SetPosition(at);
        Frame();
        return made;
    }
    // Counts the obstacles with tid 19 in the whole world, so a second shooter would add to the
    // number. Shots that have gone back to the pool do not count, which is why it can be 0 while
    // the pool holds several.
    static int Shots() {
        int shots = 0;
        for (auto* obstacle : world.FindComponents<Obstacle>()) shots += obstacle->tid == 19;
        return shots;
    }
};

/// Animations move the child `model`, so the visible mesh must be below it.
TEST_F(TrackPieces, WhatBitesMovesWithItsModel) {
    for (const char* path : {"GameKit/Obstacle/PO_T1_001_Cone", "GameKit/Obstacle/PO_T1_006_Spike",
                             "GameKit/Obstacle/PO_T1_016_RollingSpike", "gamekit/game1/PO_T6_Wolf_C01", "gamekit/game3/PO_T6_Crab_C03"}) {
        SceneObject* model = Make(path).Child("model");
        ASSERT_TRUE(model) << path;
        EXPECT_TRUE(model->GetBelow<engine::MeshRenderer>(true)) << path;
    }
}

TEST_F(TrackPieces, GroundWithoutFacesIsInvisible) {
    for (const std::string name : {"P_BlockA01", "P_BlockC01"}) {
        BuilderUtil::CreateMap("a:1|" + name + "|50,0,0|0|1|0", *track, nullptr);
        Frame();
        SceneObject& block = *track->Child("_Map/" + name);
        // The block must lose its mesh but keep its collider. Checking one without the other would
        // also pass for a block that was not built properly.
        EXPECT_FALSE(block.GetBelow<engine::MeshRenderer>(true)) << name;
        EXPECT_TRUE(block.Get<engine::Collider>()->IsEnabled()) << "one can stand on it";
    }
}

TEST_F(TrackPieces, NothingOnTheRoadSoundsInAPause) {
    for (const char* path : {"GameKit/Obstacle/PO_T1_009_SpikePanel", "GameKit/Obstacle/PO_T1_025_SpikePollRoll_1B",
                             "GameKit/Obstacle/PO_T4_001_Tornado", "GameKit/Obstacle/PO_T5_005_TileFanStand"}) {
        SCOPED_TRACE(path);
        SceneObject& made = Make(path);
        // The pieces stand far to the side, and a clip that is culled there would stand still and
        // make no sound, with or without a pause.
        for (auto* clips : made.GetAllBelow<engine::Animation>()) clips->SetCulling(engine::Animation::Culling::alwaysAnimate);
        Drive(7);
        // The count goes on over the whole loop, so it is compared with itself: equal after seven
        // paused seconds, higher after seven more running ones. The last check shows that the
        // pause has not ended the sounds for good.
        const int heard = Heard(PimloEventType::PLAY_ANI_SOUND_OBSTACLE);
        Game::isPaused = true;
        Drive(7);
        Game::isPaused = false;
        EXPECT_EQ(Heard(PimloEventType::PLAY_ANI_SOUND_OBSTACLE), heard);
        Drive(7);
        EXPECT_GT(Heard(PimloEventType::PLAY_ANI_SOUND_OBSTACLE), heard);
        world.DestroyNow(made);
    }
}

// In a step the first number is the wait and the second the time of travel, both in seconds, and
// the vector is the way relative to where the step begins.
TEST_F(TrackPieces, BlocksTravelTheirRoutes) {
    using Steps = std::vector<MovingBlockParam>;
    struct {
        const char* name;
        Steps routes;
        bool yoyo, once;
        std::vector<Vec3> places;  // at 0.5 s, 1.5 s, 2.5 s ...
    } const cases[]{
        {"a wait leads into a round",
         {{1, 0, 0, {0, 0, 0}}, {0, 1, 0, {2, 0, 0}}, {0, 1, 0, {-2, 0, 0}}},
         false,
         false,
         {{0, 0, 0}, {1, 0, 0}, {1, 0, 0}, {1, 0, 0}}},
        {"back the same way, once",
         {{0, 1, 0, {2, 0, 0}}, {0, 1, 0, {0, 1, 0}}},
         true,
         true,
         {{1, 0, 0}, {2, 0.5f, 0}, {2, 0.5f, 0}, {1, 0, 0}, {0, 0, 0}}},
        {"one step, again and again", {{0, 1, 0, {0, 0, 1}}}, false, false, {{0, 0, 0.5f}, {0, 0, 1.5f}, {0, 0, 2.5f}}},
        {"steps without time", {{0, 0, 0, {1, 0, 0}}, {0, 0, 0, {-1, 0, 0}}}, true, true, {{0, 0, 0}}},
    };
    for (const auto& [name, routes, yoyo, once, places] : cases) {
        SCOPED_TRACE(name);
        SceneObject& holder = world.Create("holder", track);
        auto& block = holder.Add<MovingBlock>();
        block.routes = routes;
        block.yoyoInverse = yoyo, block.playOnce = once;
        block.Init(*game);
        block.LazyStart();
        // Half a second of lead puts the checks in the middle of the one-second steps, where being
        // a frame early or late cannot pick the wrong step.
        Drive(0.5f);
        for (const Vec3 place : places) {
            EXPECT_LT(glm::distance(holder.Position(), place), 0.05f) << ToStringCode(holder.Position());
            Drive(1);
        }
        const Vec3 stood = holder.Position();
        Game::isPaused = true;
        Drive(1);
        // Compared exactly, without the tolerance used above, because a block must not creep at
        // all in a pause or after Stop.
        EXPECT_EQ(holder.Position(), stood);
        Game::isPaused = false;
        block.Stop();
        Drive(1);
        EXPECT_EQ(holder.Position(), stood);
        world.DestroyNow(holder);
    }
}

TEST_F(TrackPieces, ALiftWaitsAsLongAsThePlayer) {
    SceneObject& holder = world.Create("holder", track);
    auto& lift = holder.Add<MovingBlock>();
    lift.routes = {{1, 1, 0, {0, 1, 0}}};
    lift.Init(*game);
    lift.LazyStart();
    Drive(0.5f);
    Game::isPaused = true;
    Drive(3);
    Game::isPaused = false;
    // Only 0.9 s of the one-second wait have passed in the game, although 3.9 s have been driven.
    // Half a second later the lift is 0.4 s into its rise, which explains the limit of 0.2.
    Drive(0.4f);
    EXPECT_EQ(holder.Position().y, 0);
    Drive(0.5f);
    EXPECT_GT(holder.Position().y, 0.2f);
}

/// A player who has died on a lift comes back before its round is over, so a revive returns the lift to its start.
TEST_F(TrackPieces, ALiftIsBackForWhoeverHasDied) {
    SceneObject& holder = world.Create("holder", track);
    auto& lift = holder.Add<MovingBlock>();
    // The lift is up after 1.5 s and then rests for 5 s. Two seconds after the press it therefore
    // stands at 1, and without a reset it would still be there when the player returns.
    lift.routes = {{0.5f, 1, 0, {0, 1, 0}}, {5, 0, 0, {0, 0, 0}}};
    lift.autoStart = false;
    lift.Init(*game);
    auto& button = *Make("GameKit/Signs/P_Sign_20_StartTrigger").Get<SignTriggerStart>();
    button.targetList = {&holder};
    button.InitTriggerTargets();
    game->mgrTrack->Init(*track);
    // The second life shows that button and lift can both be started again, not just that the lift
    // has moved back.
    for (int life = 0; life < 2; ++life) {
        button.OnSignAction(*car);
        Drive(2);
        EXPECT_NEAR(holder.Position().y, 1, 0.01f);
        car->Revive(TYPE_REVIVE::none);
        EXPECT_EQ(holder.Position().y, 0);
    }
}

/// A standing car moves along with the block, a driving one keeps to its lane.
TEST_F(TrackPieces, BlocksCarryCars) {
    SceneObject& holder = world.Create("holder", track);
    auto& block = holder.Add<MovingBlock>();
    block.routes = {{0, 1, 0, {1, 1, 0}}, {0, 1, 0, {0, 0, 0}}};
    block.playOnce = true;
    block.Init(*game);
    for (const bool stands : {true, false}) {
        param->move->active = !stands;
        const float lane = car->Position().x;
        block.SetPlatformTarget(car->Owner(), true);
        // The car is announced twice and released once, as with overlapping contacts. It must be
        // carried once: 30 frames are half of the one-second step, so 0.5 sideways and not 1.
        block.SetPlatformTarget(car->Owner(), true);
        block.LazyStart();
        Frame(30);
        block.SetPlatformTarget(car->Owner(), false);
        EXPECT_NEAR(car->Position().x - lane, stands ? 0.5f : 0, 0.1f) << stands;
        Frame(60);
    }
}

TEST_F(TrackPieces, ShootersKeepTheirRhythm) {
    auto& cannon = *Make("GameKit/Obstacle/PO_T1_018_BulletCanon").Get<ObstacleControl>();
    cannon.InitPool(*cannon.projectile);
    EXPECT_EQ(Shots(), 0);
    cannon.Owner().Get<IStartTriggerTarget>()->OnSignTriggerStart();  // as a sign starts it
    // Started by the sign and once more here, the cannon must still keep a single rhythm: one shot
    // in the first second, not two.
    cannon.LazyStart();
    Drive(1);
    EXPECT_EQ(Shots(), 1);
    Drive(3);
    EXPECT_EQ(Shots(), 2);
    EXPECT_TRUE(cannon.particle->Get<engine::ParticleSystem>()->IsPlaying()) << "each shot has its smoke";

    cannon.Owner().SetActive(false);  // being hidden for a moment must not stop it
    cannon.Owner().SetActive(true);
    Drive(1);
    EXPECT_EQ(Shots(), 3);

    auto& lever = *cannon.Owner().Get<IToggleTriggerTarget>();
    lever.OnSignTriggerToggle(false);
    Drive(8);
    EXPECT_EQ(Shots(), 0) << "they go by themselves";
    // The three shots fired so far have returned to the pool instead of being destroyed.
    EXPECT_GE(ObjectPool::CountPooled(*cannon.projectile), 3);
    lever.OnSignTriggerToggle(true);
    Drive(0.4f);
    lever.OnSignTriggerToggle(true);  // changes nothing
    Drive(0.4f);
    EXPECT_EQ(Shots(), 1);

    Drive(2.5f);
    lever.OnSignTriggerToggle(false);
    Drive(0.5f);
    EXPECT_EQ(Shots(), 2) << "it was already swelling for this one";
    // The lever was last switched off, so a third shot can come only if the revive has switched
    // the cannon on again.
    cannon.OnRevive();
    Drive(1);
    EXPECT_EQ(Shots(), 3) << "a revive resets its lever, too";
}

TEST_F(TrackPieces, RoadsComeAndGo) {
    SceneObject& road = Make("GameKit/GimmickRoad/GR_C05_GearRoad");
    auto& lever = *road.Get<IToggleTriggerTarget>();
    // A road can be missing in two ways, with its box disabled or sunk. The limit of -0.3 lies
    // just below the height of a finished road, -0.23.
    const auto isThere = [](SceneObject& piece) {
        const auto* box = piece.Get<engine::BoxCollider>();
        return box->IsEnabled() && box->Centre().y > -0.3f;
    };
    EXPECT_FALSE(isThere(road));
    lever.OnSignTriggerToggle(true);
    EXPECT_TRUE(isThere(road));
    lever.OnSignTriggerToggle(false);  // too soon after the last change, so it is ignored
    Drive(0.5f);
    EXPECT_TRUE(isThere(road));
    lever.OnSignTriggerToggle(false);
    Drive(0.5f);
    EXPECT_FALSE(isThere(road));

    SceneObject& trapdoor = Make("GameKit/GimmickRoad/GR_C05_GearRoad_Fake");
    EXPECT_TRUE(isThere(trapdoor));
    // The second round shows that a trapdoor which has come back can be sprung again.
    for (int again = 0; again < 2; ++again) {
        trapdoor.Get<IStartTriggerTarget>()->OnSignTriggerStart();
        Drive(1);
        EXPECT_FALSE(isThere(trapdoor));
        Drive(2);
        EXPECT_TRUE(isThere(trapdoor));
    }

    // Held by a Ref, which becomes empty when the birds remove themselves; a plain reference would
    // dangle at the last check.
    engine::Ref<SceneObject> birds = &Make("GameKit/GimmickEffect/GM_C01_001_Birds");
    birds->Get<IStartTriggerTarget>()->OnSignTriggerStart();
    Drive(1);
    EXPECT_GT(birds->Child("Look")->LocalPosition().y, 0.5f);
    Drive(2);
    EXPECT_FALSE(birds);
}

/// A revive resets the levers. Otherwise the next press would remove the road that the last one has made.
TEST_F(TrackPieces, LeversAreAsTheyWereForWhoeverHasDied) {
    SceneObject &road = Make("GameKit/GimmickRoad/GR_C05_GearRoad"), &house = Make("GameKit/GimmickEffect/GM_C01_002_House"),
                &signal = Make("GameKit/GimmickEffect/GM_C03_001_Signal");
    auto& lever = *Make("GameKit/Signs/P_Sign_21_ToggleTrigger").Get<SignTriggerToggle>();
    lever.targetList = {&road, &house, &signal};
    lever.InitTriggerTargets();
    // Each call also checks that the light of the house agrees with the lever, so the targets
    // cannot drift apart unnoticed. The height of the road is left out, as the road may still be
    // rising.
    const auto isThere = [&] {
        EXPECT_EQ(house.Child("Light")->IsActive(), lever.isOn);
        return road.Get<engine::BoxCollider>()->IsEnabled();
    };
    const auto isRaised = [&] {
        Drive(0.5f);
        return signal.Child("Arm")->LocalEuler().z < 90;  // 305 when it hangs
    };
    game->mgrTrack->Init(*track);
    const auto die = [&] { car->Revive(TYPE_REVIVE::none); };
    // With a lever that kept its state, the presses would alternate between on and off, and the
    // second life would already fail.
    for (int life = 0; life < 3; ++life) {
        lever.OnSignAction(*car);
        EXPECT_TRUE(isThere());
        die();
        EXPECT_FALSE(isThere());
        EXPECT_FALSE(isRaised());
    }
    lever.OnSignAction(*car);
    // The checkpoint is touched while the lever is on, so the revive must return to that state and
    // not to the one at the start of the track.
    game->mgrTrack->TouchCheckPoint(nullptr);
    die();
    EXPECT_TRUE(isThere());
    EXPECT_NEAR(road.Get<engine::BoxCollider>()->Centre().y, -0.23f, 0.001f);  // the final height, though it was still rising then
    EXPECT_TRUE(isRaised());
}
