// How obstacles move: straight on, along paths, towards the car, and as signs direct them.
#include "Allocations.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/text/Random.h"
#include "hazards/TestHazards.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleAniEventListener.h"
#include "hazards/obstacles/ObstacleRoutes.h"
#include "hazards/signs/NpcSigns.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;

// Headings count quarter turns: 0 runs along −z, 1 along −x, 2 along +z and 3 along +x, for
// obstacles and for the way out of a turn sign alike. Obstacles stand still until LazyStart, so a
// test can place them, add signs, paths or followers, and only then let them go.
struct ObstacleMovement : TestHazards {
    /// Creates an obstacle that moves, by default far from the road.
    Obstacle& Launch(const std::string& fields, int heading = 0, Vec3 at = {50, 0, 0}) {
        // The caller's fields follow the defaults, because a later value must replace an earlier
        // one: movingMaxSpeed=1 in a test makes it one block a second. With movingAcc=100 the top
        // speed is reached almost at once, so the distances expected are simply speed times time.
        Obstacle& obstacle = Put("isMoveable=1 movingAcc=100 movingMaxSpeed=2 " + fields, "ObDamageValueOnce amount=1", heading);
        obstacle.Owner().SetPosition(at);
        return obstacle;
    }
    static bool IsNear(Vec3 a, Vec3 b, float distance = 0.06f) { return glm::distance(a, b) < distance; }

    template <class Sign>
    Sign& PutSign(Vec3 at, int heading) {
        return TestHazards::PutSign<Sign>(at, heading, {0.2f, 1, 0.2f});
    }
};

TEST_F(ObstacleMovement, EachHasItsWay) {
    struct {
        const char* fields;
        int heading;
        // Relative to the start. A curved one rises by 4.9t − 4.9t²: after 1 s it is back at 0,
        // and at half time scale t is 0.5, which gives 2.45 − 1.225 = 1.225 up and 3 × 0.5 = 1.5
        // forward. A start delay of 0.5 leaves half a second at speed 2, so 1 block. Braking at 1
        // from speed 0.5 stops within 0.5² / 2 = 0.125, inside the tolerance of 0.15.
        Vec3 after1s;
    } const cases[]{
        {"movingType=straight", 0, {0, 0, -2}},
        {"movingType=straight", 3, {2, 0, 0}},
        {"movingType=straight movingAcc=-1 movingStartSpeed=0.5 groundFriction=1", 0, {0, 0, 0}},
        {"movingType=straight movingStartDelay=0.5", 1, {-1, 0, 0}},
        {"movingType=curved curvedForwardSpeed=3 curvedUpwardSpeed=4.9", 2, {0, 0, 3}},
        {"movingType=curved curvedForwardSpeed=3 curvedUpwardSpeed=4.9 curvedTimeScale=0.5", 2, {0, 1.225f, 1.5f}},
        {"movingType=sign", 1, {-2, 0, 0}},
        {"movingType=path", 0, {0, 0, 0}},  // has no path
    };
    for (const auto& [fields, heading, after1s] : cases) {
        SCOPED_TRACE(fields);
        Obstacle& obstacle = Launch(fields, heading);
        Drive(0.5f);
        EXPECT_FALSE(obstacle.IsColliderEnabled());
        obstacle.LazyStart();
        EXPECT_TRUE(obstacle.IsColliderEnabled());
        Drive(1);
        EXPECT_TRUE(IsNear(obstacle.Position() - Vec3(50, 0, 0), after1s, 0.15f)) << ToStringCode(obstacle.Position());
        Game::isPaused = true;
        const Vec3 stood = obstacle.Position();
        Drive(1);
        EXPECT_EQ(obstacle.Position(), stood) << "a pause stands still";
        Game::isPaused = false;
        world.DestroyNow(obstacle.Owner());
    }
}

TEST_F(ObstacleMovement, MissilesTurnAfterTheCar) {
    // Heading 1 sends it along −x at the place where the car is at launch, 6 blocks away and about
    // a second at speed 6. A car that drives on has left that place by then, so a hit needs
    // steering.
    Obstacle& missile = Launch("movingType=target movingMaxSpeed=6", 1, car->Position() + Vec3(6, 0.2f, 0));
    missile.LazyStart();
    const int before = Heard(PimloEventType::HIT_OBSTACLE);
    EXPECT_TRUE(DriveUntil([&] { return Heard(PimloEventType::HIT_OBSTACLE) > before; }));
}

TEST_F(ObstacleMovement, RollersGoToAndFro) {
    Obstacle& roller = Launch("movingType=path");
    auto& path = roller.Owner().Add<WaypointPath>();
    path.pathType = TYPE_PATH::Linear;
    path.loopCount = 0;
    // Four blocks in 2 s make 2 blocks a second, so it is halfway, at 52, after 1 s.
    path.duration = 2;
    path.points = {{50, 0, 0}, {54, 0, 0}};
    roller.LazyStart();
    Drive(1);
    EXPECT_TRUE(IsNear(roller.Position(), {52, 0, 0})) << roller.Position().x;
    roller.ProcHit(*car, 1);
    Drive(1.4f);
    EXPECT_TRUE(IsNear(roller.Position(), {52, 0, 0})) << "a hit stops it for a moment";
    // By the end of this, 3.5 s after the hit, it is at 52 again. From there to 54 and back takes
    // 2 s, so the hit has held it for 1.5 s; the tolerance of 0.15 allows that to be off by 0.075
    // s.
    Drive(2.1f);
    EXPECT_TRUE(IsNear(roller.Position(), {52, 0, 0}, 0.15f)) << "on its way back";
    Drive(20);
    EXPECT_TRUE(roller.Position().x >= 50 && roller.Position().x <= 54);
}

TEST_F(ObstacleMovement, ChasersKeepToTheTrail) {
    Obstacle& chaser = Launch("movingType=follow movingMinSpeed=3 movingMaxSpeed=3 movingAcc=0 followAttackRadius=0.8", 0,
                              car->Position() + Vec3(0, 0, 6));
    auto& omt = chaser.Owner().Add<ObstacleMovingFollow>();
    omt.useLazy = false;
    omt.actionFailCount = 2;
    omt.berserkProb = 1;
    chaser.LazyStart();
    const auto gap = [&] { return glm::distance(chaser.Position(), car->Position()); };
    Drive(2);
    const float calm = gap();
    EXPECT_LT(calm, 6) << "it catches up";
    EXPECT_NEAR(chaser.Position().x, 0, 0.01f);

    for (int turn = 0; turn < 2; ++turn)
        G::DispatchEvent(EventCreator::ActionTurnEvent(car->Position(), int(ACTION_RESULT::bad), 0, false));
    Drive(0.9f);
    EXPECT_LT(gap(), calm - 2) << "berserk after two bad turns";

    G::DispatchEvent(EventCreator::ActionCheckPointEvent(car->Position()));
    // Taken right after the event, before a frame passes, because this is the place to which the
    // revival has to bring the chaser back.
    const Vec3 atCheckPoint = chaser.Position();
    Drive(1);
    G::DispatchEvent(EventCreator::ReviveEvent(car->Position()));
    EXPECT_TRUE(IsNear(chaser.Position(), atCheckPoint));
    // Still there after 3.4 s and gone after 4.4 s: the wait ends in between.
    Drive(3.4f);
    EXPECT_TRUE(IsNear(chaser.Position(), atCheckPoint)) << "it gives a revived car time";
    Drive(1);
    EXPECT_FALSE(IsNear(chaser.Position(), atCheckPoint));
}

/// After each revival a chaser follows the car's trail round the corner again, instead of flying straight at it.
TEST_F(ObstacleMovement, ChasersCutNoCornerHoweverOftenTheCarRevives) {
    Obstacle& chaser = Launch("movingType=follow movingMinSpeed=3 movingMaxSpeed=3 movingAcc=0", 0, car->Position() + Vec3(0, 0, 6));
    chaser.Owner().Add<ObstacleMovingFollow>().useLazy = false;
    chaser.LazyStart();
    Drive(1);
    // A sidestep makes a corner in the trail. The chaser is still on the stretch before it, so
    // following the trail keeps x at 0, while a straight line to the car would draw it towards
    // 0.3.
    car->Owner().Move({0.3f, 0, 0});
    Drive(0.5f);
    G::DispatchEvent(EventCreator::ActionCheckPointEvent(car->Position()));
    const float z = chaser.Position().z;
    for (int life = 0; life < 3; ++life) {
        G::DispatchEvent(EventCreator::ReviveEvent(car->Position()));
        // The wait after a revival, at least 3.4 s, is part of these 4 s. The rest must be enough
        // for one block; 0.6 s at speed 3 would give 1.8.
        Drive(4);
        EXPECT_LT(chaser.Position().z, z - 1);
        EXPECT_NEAR(chaser.Position().x, 0, 0.01f) << life;
    }
}

TEST_F(ObstacleMovement, AChaserHurtsWhomItCatches) {
    SceneObject& chaser = *ResourceAssetService::CreateGameObject(track, "GameKit/Obstacle/PO_M_000_Chaser");
    chaser.SetPosition(car->Position() + Vec3(0, 0, 6));
    chaser.Get<Obstacle>()->LazyStart();
    Drive(1);
    param->ProcPause(true);
    EXPECT_TRUE(DriveUntil([&] { return Heard(PimloEventType::HIT_OBSTACLE) > 0; }));
}

TEST_F(ObstacleMovement, OnlyThoseInSightAreHeard) {
    SceneObject& chaser = *ResourceAssetService::CreateGameObject(track, "GameKit/Obstacle/PO_M_000_Chaser");
    chaser.SetPosition({0, 0, 20});
    chaser.Get<Obstacle>()->LazyStart();
    Drive(1);
    EXPECT_EQ(Heard(PimloEventType::PLAY_ANI_SOUND_OBSTACLE), 0);
    chaser.GetBelow<ObstacleAniEventListener>()->TurnOn();
    Drive(1);
    EXPECT_GT(Heard(PimloEventType::PLAY_ANI_SOUND_OBSTACLE), 1);
}

TEST_F(ObstacleMovement, SignsTurnWhoComesTheRightWay) {
    using enum TYPE_OBSTACLE_SIGN;
    struct {
        const char* what;
        void (*put)(ObstacleMovement&);
        int heading;
        // One second leads to the sign at z −1, the other shows what it does: a turn gives one
        // block to the side, a U-turn leads back to the start. The jump covers 2 blocks in 0.67 s
        // and leaves 0.33 s for walking, so −1 − 2 − 0.33 = −3.33. The rest takes 0.5 s, which
        // leaves half a block.
        Vec3 way;  // from the start, after 2 s at one block per second
    } const cases[]{
        {"left",
         [](auto& t) {
             t.template PutSign<NpcSignTurnLeft>({50, 0, -1}, 3);
         },
         0,
         {1, 0, -1}},
        {"left, from elsewhere",
         [](auto& t) {
             t.template PutSign<NpcSignTurnLeft>({50, 0, -1}, 1);
         },
         0,
         {0, 0, -2}},
        {"right",
         [](auto& t) {
             t.template PutSign<NpcSignTurnRight>({50, 0, -1}, 1);
         },
         0,
         {-1, 0, -1}},
        {"back",
         [](auto& t) {
             t.template PutSign<NpcSignUTurn>({50, 0, -1}, 2);
         },
         0,
         {0, 0, 0}},
        {"crossing",
         [](auto& t) {
             auto& cross = t.template PutSign<NpcSignTurnCross>({50, 0, -1}, 0);
             cross.xMinus = cross.zPlus = cross.zMinus = false;
         },
         0,
         {1, 0, -1}},
        {"crossing without an exit",
         [](auto& t) {
             auto& cross = t.template PutSign<NpcSignTurnCross>({50, 0, -1}, 0);
             cross.xMinus = cross.xPlus = cross.zPlus = cross.zMinus = false;
         },
         0,
         {0, 0, -2}},
        {"jump",
         [](auto& t) {
             t.template PutSign<NpcSignJump1>({50, 0, -1}, 0);
         },
         0,
         {0, 0, -3.33f}},
        {"rest",
         [](auto& t) {
             auto& rest = t.template PutSign<NpcSignPause>({50, 0, -1}, 0);
             rest.randomP = -1;
             rest.useRandomPosition = false;
         },
         0,
         {0, 0, -1.5f}},
    };
    for (const auto& [what, put, heading, way] : cases) {
        SCOPED_TRACE(what);
        // Sign and wolf of a case are put under a track of their own, which is destroyed as a
        // whole. The old track must be restored then, as the pointer would be left pointing at a
        // destroyed object.
        SceneObject* before = track;
        track = &world.Create("place", before);
        put(*this);
        Obstacle& wolf = Launch("movingType=sign movingMaxSpeed=1", heading);
        wolf.LazyStart();
        Drive(2);
        EXPECT_TRUE(IsNear(wolf.Position() - Vec3(50, 0, 0), way, 0.1f)) << ToStringCode(wolf.Position());
        world.DestroyNow(*track);
        track = before;
    }
}

TEST_F(ObstacleMovement, JumpsLandOnTheirMark) {
    auto& end = PutSign<NpcSignJumpTransEnd>({53, 1, -2}, 1);
    PutSign<NpcSignJumpTrans>({50, 0, -1}, 0).jumpTo = &end;
    Obstacle& wolf = Launch("movingType=sign movingMaxSpeed=1");
    wolf.LazyStart();
    float top = 0;
    ASSERT_TRUE(DriveUntil([&] {
        top = std::max(top, wolf.Position().y);
        return IsNear(wolf.Position(), {53, 1, -2}, 0.02f);
    }));
    EXPECT_GT(top, 1);
    Drive(1);
    EXPECT_TRUE(IsNear(wolf.Position(), {52, 1, -2})) << "and on, the way that the mark shows";
}

/// An obstacle that should pause right where it jumps does so after the landing.
TEST_F(ObstacleMovement, NobodyRestsInTheAir) {
    auto& rest = PutSign<NpcSignPause>({50, 0, -1}, 0);
    rest.randomP = -1;
    rest.useRandomPosition = false;
    PutSign<NpcSignJump1>({50, 0, -1}, 0);
    Obstacle& wolf = Launch("movingType=sign movingMaxSpeed=1");
    wolf.LazyStart();
    // 1 s to the sign, 0.67 s in the air and 0.5 s of rest make 2.17 s, so it has hardly left z
    // −3. Without the rest it would be at −3.53.
    Drive(2.2f);
    EXPECT_TRUE(IsNear(wolf.Position(), {50, 0, -3})) << ToStringCode(wolf.Position());
}

/// The position must not depend on the frame rate. Ten rounds add up any error made at the turns.
TEST_F(ObstacleMovement, RoundsTakeAsLongInFewStepsAsInMany) {
    PutSign<NpcSignUTurn>({50, 0, -1}, 2);
    PutSign<NpcSignUTurn>({50, 0, 1}, 0);
    float places[2];
    for (int slow : {0, 1}) {
        Obstacle& wolf = Launch("movingType=sign");
        wolf.LazyStart();
        // Either way 20 s pass: 400 × 0.05 or 1200 / 60. At speed 2 that is 40 blocks, ten rounds
        // of 4. A long step covers 0.1 blocks, so what is left of a step after a turn has to be
        // walked the new way, or the error would grow with each round.
        for (int i = 0; i < (slow ? 400 : 1200); ++i) world.Frame(slow ? 0.05f : 1 / 60.f);
        places[slow] = wolf.Position().z;
        world.DestroyNow(wolf.Owner());
    }
    EXPECT_NEAR(places[0], places[1], 0.15f);
}

/// An obstacle that is stopped by a hit just before its turn still keeps its lane afterwards.
TEST_F(ObstacleMovement, AWolfThatWasHitStillTurnsOnTheSpot) {
    PutSign<NpcSignTurnLeft>({50, 0, -1}, 3);
    Obstacle& wolf = Launch("movingType=sign movingMaxSpeed=1 movingAcc=1", 0, {50.2f, 0, 0});
    wolf.LazyStart();
    // The wolf walks 0.2 beside the middle, so its turn is due at −1 + 0.2 = −0.8, and the hit
    // comes 0.05 blocks before that. With movingAcc=1 it reaches the turn slowly.
    DriveUntil([&] { return wolf.Position().z < -0.75f; });
    wolf.ProcHit(*car, 1);
    Drive(3);
    EXPECT_GT(wolf.Position().x, 51);
    EXPECT_NEAR(wolf.Position().z, -0.8f, 0.01f) << "as far off the middle as before";
}

TEST_F(ObstacleMovement, PooledOnesComeBackAsNew) {
    Obstacle& first =
        Put("isMoveable=1 movingType=straight movingMaxSpeed=1 pressable=1 autoDestroyAfterSecond=2 crashType=blink health=2");
    const auto* made = engine::Resources::Load<engine::Template>("Test/" + first.Owner().name);
    world.DestroyNow(first.Owner());
    // A pool of one has to hand out the same object in each round, which the uid shows, so what
    // one round leaves behind would be seen in the next.
    ObjectPool::CreatePool(made, 1);
    int uid = -1;
    for (int round = 0; round < 3; ++round) {
        auto& shot = *ObjectPool::Spawn(*made, {0, 0, -50}).Get<Obstacle>();
        shot.UsePool();
        EXPECT_TRUE(uid == -1 || uid == shot.uid);
        uid = shot.uid;
        EXPECT_EQ(shot.health, 2);
        EXPECT_EQ(shot.Owner().LocalScale(), Vec3(1));
        EXPECT_TRUE(shot.Owner().Child("model")->IsSelfActive());
        shot.LazyStartMoving();
        Drive(1.9f);
        EXPECT_TRUE(ObjectPool::IsSpawned(shot.Owner()));
        // Only the first round squashes it; the checks of health, scale and model at the top of
        // the next rounds depend on this damage being undone.
        if (round == 0) {
            Touch(shot, 0.3f);
            Drive(0.3f);
            EXPECT_LT(shot.Owner().LocalScale().y, 1);
        }
        Drive(0.2f);
        EXPECT_FALSE(ObjectPool::IsSpawned(shot.Owner()));
    }
}

TEST_F(ObstacleMovement, AThousandAskForNoMemory) {
    for (int i = 0; i < 1000; ++i) {
        static const char* const kinds[]{"isMoveable=0", "movingType=sign movingMaxSpeed=0.1", "movingType=follow"};
        Launch(kinds[i % 3], i % 4, {50 + i % 30, 0, i / 30}).LazyStart();
    }
    // The first second is not measured, so that buffers may grow to their size once.
    Drive(1);
    const std::size_t before = Allocations();
    Drive(1);
    EXPECT_EQ(Allocations(), before);
}
