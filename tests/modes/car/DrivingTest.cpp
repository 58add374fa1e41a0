// A car on roads: what it does by itself, after a tap, and because of signs and obstacles.
#include <cmath>
#include "Allocations.h"
#include "core/Game.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/bosses/Bullets.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/signs/SignAttack.h"
#include "hazards/signs/SignTeleport.h"
#include "hazards/signs/SignTurn.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/SlopeParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/moves/TurnParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/StatusParam.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;
using enum PimloEventType;

/// Puts signs on the track and lets the car use them.
struct CarOnRoad : TestCar {
    // The tests hand a sign to the car themselves, so it needs no collider and the car need not be
    // near it.
    template <class Sign>
    Sign& Put(Vec3 at) {
        engine::SceneObject& object = world.Create("sign", track);
        object.SetPosition(at);
        return object.Add<Sign>();
    }
    // Presents the sign as touched once, with a result chosen by the test, so nothing depends on
    // the timing of a tap. The amount counts quarter turns, and 0 means the heading of the sign
    // itself.
    void Turn(SignTurn& sign, int amount, ACTION_RESULT result) {
        sign.turn = amount;
        sign.touchCount = 1;
        car->OnSign_Turn(sign, result, 0, false);
    }
};

TEST_F(CarOnRoad, ReachesItsTopSpeedByItself) {
    Road({0, 0, 0}, 0, 12);
    Start();
    // A start at 0.9 of the top speed of 2.3.
    EXPECT_FLOAT_EQ(param->move->speed, 2.07f);
    Drive(1);
    EXPECT_FLOAT_EQ(param->move->speed, 2.3f);
    // A little less than 2.3, because the first part of the second is spent on reaching the top
    // speed.
    EXPECT_NEAR(car->Position().z, -2.28f, 0.01f);
    EXPECT_NEAR(car->Position().y, 0, 0.01f);
    // The distance of the last frame, not of the whole drive: 2.3 / 60 is about 0.038.
    EXPECT_NEAR(Game::carMovedDistance, 2.3f / 60, 1e-4f);
    Game::isPaused = true;
    const Vec3 before = car->Position();
    // Compared exactly, since a paused car may not even creep.
    Drive(1);
    EXPECT_EQ(car->Position(), before);
}

/// Distances in blocks. The gaps in the stages are designed for them.
TEST_F(CarOnRoad, JumpsAsFarAsTheStagesExpect) {
    struct {
        // The distance of a single and of a double jump at this speed. Above 2.5 it grows no
        // further, so 2.5 and 2.9 share their numbers.
        float speed, one, two;
    } const cases[]{{1.75f, 0.7f, 1.2f}, {2.07f, 1, 1.6f}, {2.19f, 1.1f, 1.8f}, {2.3f, 1.2f, 2.1f}, {2.5f, 1.5f, 2.5f}, {2.9f, 1.5f, 2.5f}};
    Road({0, 0, 0}, 0, 60);
    Start();
    for (auto [speed, one, two] : cases) {
        for (bool isDouble : {false, true}) {
            param->setting->speedMax = speed;
            // Puts the car at the speed of the case right away; speeding up during the jump would
            // change the distance.
            param->move->Reset(0, speed);
            const float from = car->Position().z;
            float top = 0;
            car->JumpSingle();
            do {
                Frame();
                top = std::max(top, car->Position().y);
                // The second jump starts at the top of the first, which gives the greatest height,
                // twice 0.77. The count keeps it from being tried again.
                if (isDouble && param->jump->count == 1 && param->jump->downSpeed <= 0) car->JumpMulti();
            } while (car->Position().y > 0.01f);
            EXPECT_NEAR(from - car->Position().z, isDouble ? two : one, 0.07f) << "at " << speed;
            EXPECT_NEAR(top, isDouble ? 1.54f : 0.77f, 0.1f);
            Drive(0.1f);  // until the landing is noticed
        }
    }
}

TEST_F(CarOnRoad, FiresAheadForFourSeconds) {
    Road({0, 0, 0}, 0, 60);
    Start();
    Drive(0.5f);
    // Both weapons have the same signature, so one loop serves them through member pointers.
    for (auto fire : {&CarActor::FireGun, &CarActor::FireMissile}) {
        (car.Get()->*fire)(1, true);
        // The reference turns empty when the shot is destroyed. A plain pointer would dangle in
        // the last check of the round.
        const auto shot = engine::Ref(engine::world.FindComponent<BulletControlBase>());
        ASSERT_TRUE(shot);
        // 3.9 seconds and then 0.2 more enclose the end at 4.
        Drive(3.9f);
        ASSERT_TRUE(shot);
        EXPECT_LT(shot->Owner().Position().z, car->Position().z - 2);
        EXPECT_NEAR(shot->Owner().Position().x, car->Position().x, 0.01f);
        Drive(0.2f);
        EXPECT_FALSE(shot);
    }
}

TEST_F(CarOnRoad, KnowsHowHighItFlies) {
    Road({0, 0, 0}, 0, 20);
    Start();
    Drive(0.5f);
    EXPECT_TRUE(car->OnGrounded());
    EXPECT_EQ(car->CalcJumpHeight(), 0);
    car->JumpSingle();
    Drive(0.25f);
    EXPECT_FALSE(car->OnGrounded());
    // The road is level at 0, so the height above the ground equals y.
    EXPECT_NEAR(car->CalcJumpHeight(), car->Position().y, 0.01f);
}

TEST_F(CarOnRoad, AnswersATapInTheSameFrame) {
    Road({0, 0, 0}, 0, 30);
    Start();
    Drive(0.5f);
    car->JumpSingle();
    Frame();
    // One frame after the tap the jump must already show.
    EXPECT_GT(car->Position().y, 0.05f);
    car->JumpMulti();
    EXPECT_FALSE(car->JumpAvailable()) << "two are all it has";
    EXPECT_EQ(Heard(JUMP), 2);
    // A third tap in the air is ignored, so the number of jumps heard stays at 2.
    car->JumpMulti();
    EXPECT_EQ(Heard(JUMP), 2);
    ASSERT_TRUE(DriveUntil([&] { return car->Position().y < 0.01f; }));
    Drive(0.1f);
    EXPECT_TRUE(car->JumpAvailable());
}

/// A car that has rolled off an edge can still use all its jumps.
TEST_F(CarOnRoad, JumpsWhenItHasRolledOffAnEdge) {
    Road({0, 0, 0}, 0, 3);
    Start();
    Frame();
    // Clearly below the edge, so the car is falling without having jumped. That fall must not cost
    // one of its two jumps.
    ASSERT_TRUE(DriveUntil([&] { return car->Position().y < -0.15f; }));
    for (int jumps = 0; jumps < 2; ++jumps) {
        EXPECT_TRUE(car->JumpAvailable());
        const float before = car->Position().y;
        jumps == 0 ? car->JumpSingle() : car->JumpMulti();
        Drive(0.1f);
        // Each jump has to turn the fall into a climb, not just slow it down: 0.3 up within a
        // tenth of a second.
        EXPECT_GT(car->Position().y, before + 0.3f);
    }
    EXPECT_FALSE(car->JumpAvailable());
}

TEST_F(CarOnRoad, TurnsOntoItsNewLane) {
    // The headings wrap round at 4, so one quarter back from 0 is 3. Only a bad result costs
    // speed, a quarter of it: 2.3 * 0.75 = 1.725.
    struct {
        int amount, heading;
        ACTION_RESULT result;
        float speed;
    } const cases[]{{1, 1, ACTION_RESULT::great, 2.3f}, {-1, 3, ACTION_RESULT::good, 2.3f}, {2, 2, ACTION_RESULT::bad, 1.725f}};
    Road({0, 0, 0}, 0, 12);
    // The crossing road runs from x = 5 to about -5, so there is ground for a turn to either side.
    Road({5, 0, -3}, 1, 11);
    Start();
    for (auto [amount, heading, result, speed] : cases) {
        // Starts each case beside the middle of both lanes, 0.1 in x and 0.2 in z. The latter is
        // more than the 0.151 allowed below, so the turn itself has to bring the car into the
        // crossing lane.
        param->Revive(car->Owner(), TYPE_REVIVE::none, {0.1f, 0, -2.8f}, engine::noRotation, 0);
        // Without this a case would inherit the speed that the one before it ended with.
        param->move->Reset(0, 2.3f);
        Turn(Put<SignTurn>({0, 0, -3}), amount, result);
        EXPECT_EQ(param->move->dirIdx, heading);
        EXPECT_FLOAT_EQ(param->move->speed, speed);
        Drive(0.4f);
        EXPECT_FALSE(param->turn->Active());
        EXPECT_NEAR(car->Owner().Euler().y, float(heading * 90), 0.1f);
        const Vec3 at = car->Position();
        // Across its heading the car is measured in x after a half turn and in z after a quarter
        // turn.
        EXPECT_NEAR(heading == 2 ? at.x : at.z, heading == 2 ? 0 : -3, 0.151f) << "within its lane";
    }
    EXPECT_EQ(Heard(TURN), 3);
}

TEST_F(CarOnRoad, SignsOfTheirOwnHeadingTurnItThere) {
    Road({0, 0, 0}, 0, 12);
    Start();
    SignTurn& sign = Put<SignTurn>({0, 0, 0});
    // The rows build on each other: the heading goes from 0 to 0, then to 3, then to 1. So 270 is
    // a quarter turn here and 90 a half turn.
    for (auto [yaw, seconds] : {std::pair{0.f, 0.f}, {270.f, 0.1f}, {90.f, 0.15f}}) {  // no turn, a quarter turn, a half turn
        const int before = param->move->dirIdx;
        param->move->speed = param->setting->speedMax;
        // Ends the turn of the row before, as no frame is driven in between.
        param->turn->Reset();
        sign.Owner().SetEuler({0, yaw, 0});
        Turn(sign, 0, ACTION_RESULT::great);
        EXPECT_EQ(param->move->dirIdx, int(yaw / 90));
        EXPECT_EQ(param->turn->Active(), param->move->dirIdx != before);
        // Without a turn there is no duration worth asking for.
        if (seconds > 0) { EXPECT_FLOAT_EQ(param->turn->Duration(), seconds); }
    }
}

/// Two level blocks, three slopes, and five level blocks above. Parameters: grade, heading, index of the slope, pitch, factor of the speed.
struct Slopes : CarOnRoad, testing::WithParamInterface<std::tuple<int, int, int, float, float>> {};

TEST_P(Slopes, TiltTheCarAndChangeItsSpeed) {
    const auto [grade, heading, index, pitch, factor] = GetParam();
    // A slope of grade 4 rises by a whole block per block of road, one of grade 1 by a quarter.
    const float rise = float(grade) / 4;
    Road({0, 0, 0}, 0, 2);
    // Each slope begins where the one before it ends, one block further and one rise higher.
    for (int i = 0; i < 3; ++i) Slope({0, rise * float(i), -2.f - float(i)}, 0, grade);
    Road({0, rise * 3, -5}, 0, 5);
    // With heading 2 the car comes back down, so it has to start on the upper level.
    if (heading == 2) gate = {0, rise * 3, -6};
    Start(heading);
    // Waits for the middle slope. The 0.3 seconds after it let the pitch settle and are short
    // enough, at about two blocks per second, to stay on the slopes.
    ASSERT_TRUE(DriveUntil([&] { return std::abs(car->Position().z + 3) < 0.5f; }));
    Drive(0.3f);
    EXPECT_EQ(param->slope->currIdx, index);
    EXPECT_NEAR(car->Owner().Euler().x, pitch, 0.5f);
    EXPECT_NEAR(param->move->speedFinal / param->move->speed, factor, 1e-3f);
    // speedFinal is the speed over the ground plan. Times the root of 1 + rise * rise it gives the
    // way along the slope, which is what the moved distance counts: for grade 1, 0.9701 * 1.0308 =
    // 1, the full speed.
    EXPECT_NEAR(Game::carMovedDistance * 60, param->move->speedFinal * std::sqrt(1 + rise * rise), 0.05f);
}

INSTANTIATE_TEST_SUITE_P(UpAndDown, Slopes,
                         testing::Values(std::tuple{1, 0, 1, 14.036f, 0.9701f}, std::tuple{2, 0, 2, 26.565f, 0.8944f},
                                         std::tuple{2, 2, -2, 333.435f, 1.16f * 0.8944f}, std::tuple{4, 2, -4, 315.f, 1.38f * 0.7071f}));

/// Each case starts at 1.5 blocks per second.
TEST_F(CarOnRoad, SpeedAfterASecondOfClimbingOrWithoutEnergy) {
    struct {
        int grade, energy;
        float speed;
    } const cases[]{{1, 6, 1.4181f}, {2, 6, 1.3908f}, {3, 6, 1.3362f}, {4, 6, 1.2407f},
                    {-4, 6, 2.3f},   {0, 6, 2.3f},    {0, 0, 0.7f},    {4, 0, 0.7f}};
    Start();
    Frame();
    for (auto [grade, energy, speed] : cases) {
        param->move->Reset(0, 1.5f);
        // The slope is set by hand and only UpdateSpeed() is called, 60 times for one second.
        // Driving would find out the real slope again. No road is needed for this.
        param->slope->currIdx = grade;
        param->energy->remains = energy;
        for (int i = 0; i < 60; ++i) param->UpdateSpeed();
        EXPECT_NEAR(param->move->speed, speed, 1e-3f) << "grade " << grade << ", energy " << energy;
    }
    SlopeParam& slope = *param->slope;
    // The last case has left the steepest climb set, and still both low speeds come back
    // unchanged.
    EXPECT_EQ(slope.CalcSpeed(0.601f, 1.5f), 0.601f) << "no climb stops a car";
    EXPECT_EQ(slope.CalcSpeed(0.4f, 1.5f), 0.4f);
}

TEST_F(CarOnRoad, StandsAtAPauseSignAndGoesOn) {
    Road({0, 0, 0}, 0, 12);
    Start();
    Drive(1);
    car->OnSign_Pause(true);
    const float before = car->Position().z;
    EXPECT_TRUE(Game::carPaused);
    Drive(1);
    EXPECT_EQ(car->Position().z, before);
    car->OnSign_Pause(false);
    Drive(1);
    // A full 2.3 in one second, so it does not have to gain speed again from standing.
    EXPECT_NEAR(car->Position().z, before - 2.3f, 0.01f) << "it has kept its speed";
}

TEST_F(CarOnRoad, FliesToTheExitOfATeleport) {
    Road({0, 0, 0}, 0, 6);
    Road({8, -1, -9}, 1, 12);
    Start();
    Drive(0.5f);
    SignTeleport& sign = Put<SignTeleport>(car->Position());
    sign.exit = &world.Create("exit", track);
    // 179 degrees are one whole quarter and 89 degrees more. The rest is dropped, which makes
    // heading 1, not 2.
    sign.exit->Place({4, -1, -9}, engine::FromEuler({0, 179, 0}));
    // Jumps first, to see that the teleport ends a jump that is going on.
    car->JumpSingle();
    car->OnSign_Teleport(sign);
    EXPECT_FALSE(param->jump->Active());
    EXPECT_EQ(param->move->dirIdx, 1) << "what is left of a quarter does not count";
    // In the middle of the flight the car is high above both roads, which lie at 0 and -1.
    Drive(0.6f);
    EXPECT_NEAR(car->Position().y, 2, 0.05f);
    Game::isPaused = true;
    const Vec3 before = car->Position();
    Drive(0.5f);
    EXPECT_EQ(car->Position(), before);
    Game::isPaused = false;
    // 1.25 seconds of flying in all, without the pause. The car has just arrived and may have
    // driven on a little, hence the tolerance of 0.15.
    Drive(0.65f);
    EXPECT_FALSE(param->teleport->active);
    EXPECT_NEAR(glm::distance(car->Position(), Vec3(4, -1, -9)), 0, 0.15f);
    EXPECT_NEAR(car->Owner().Euler().y, 90, 0.1f) << "it looks where it goes";
    EXPECT_EQ(Heard(TELEPORT_START), 1);
    EXPECT_EQ(Heard(TELEPORT_END), 1);
}

TEST_F(CarOnRoad, SlidesNoMoreWhereItHasFlown) {
    Road({0, 0, 0}, 0, 6);
    Road({3, 0, 0}, 0, 20);
    Start();
    Drive(0.5f);
    car->OnSign_Align({0, 0, -1}, 1);
    Drive(0.1f);
    // The slide to the side has been going on for only 0.1 seconds. If it went on after the
    // flight, it would pull the car away from x = 3.
    param->ProcTeleport(car->Owner(), {3, 0, -5}, Vec3(0));
    Drive(2);
    EXPECT_NEAR(car->Position().x, 3, 0.01f);
}

TEST_F(CarOnRoad, FallsEvenWhileItIsStunned) {
    Road({0, 0, 0}, 0, 20);
    Start();
    Drive(0.5f);
    car->JumpSingle();
    ASSERT_TRUE(DriveUntil([&] { return car->Position().y > 0.4f; }));
    param->status->SetStun(1);
    const float z = car->Position().z;
    // Still within the second of stun: the car comes down, but its z stays exactly the same.
    Drive(0.9f);
    EXPECT_NEAR(car->Position().y, 0, 0.05f);
    EXPECT_EQ(car->Position().z, z);
}

TEST_F(CarOnRoad, LeavesItsFlamesAndItsSizeWhereItDies) {
    Road({0, 0, 0}, 0, 20);
    Start();
    Drive(0.5f);
    // Counts the effects hanging below the car: two after fever and giant. They must be gone as
    // soon as ProcDead() returns, with no frame in between.
    const auto trails = [&] { return car->Owner().GetAllBelow<AutoRecycleAfterSecond>().size(); };
    car->UseItem(TYPE_ITEM::fever);
    car->UseItem(TYPE_ITEM::giant);
    Drive(0.2f);
    EXPECT_EQ(trails(), 2u);
    car->ProcDead(TYPE_GAMEOVER::falling);
    EXPECT_EQ(trails(), 0u);
}

TEST_F(CarOnRoad, TheLatestProtectionHolds) {
    Road({0, 0, 0}, 0, 20);
    Start();
    param->status->SetMomentaryShield(5);
    // The later call replaces the earlier one even though it is shorter, so protection ends after
    // 1 second, not after 5.
    param->status->SetMomentaryShield(1);
    Drive(0.9f);
    EXPECT_TRUE(param->status->IsMomentaryShield());
    Drive(0.2f);
    EXPECT_FALSE(param->status->IsMomentaryShield());
}

/// The boss is hit when the car lands, and not at all if the car dies on the way.
TEST_F(CarOnRoad, AttacksTheBossIfThereIsOne) {
    // The case without a boss has to come first, because the boss is not removed at the end of a
    // round.
    for (const bool hasBoss : {false, true}) {
        Road({0, 0, 0}, 0, 20);
        BossControl* boss = nullptr;
        if (hasBoss) {
            auto& body = Put<Obstacle>({0, 0, -6});
            body.Owner().tag = "obstacle";
            body.health = 5;
            body.crashType = TYPE_OBSTACLE_CRASH::animation;
            boss = &body.Owner().Add<BossControl>();
        }
        Start();
        Drive(0.5f);
        const int flights = Heard(TELEPORT_START);
        car->OnSign_Attack(Put<SignAttack>({0, 0, -2}));
        SignAttack2& jump = Put<SignAttack2>({0, 0, -10});
        car->OnSign_Attack2(jump);
        // Without a boss the sign does nothing at all, not even a flight.
        EXPECT_EQ(param->teleport->active, hasBoss);
        EXPECT_EQ(Heard(TELEPORT_START) - flights, hasBoss);
        if (boss) {
            // The hit falls between 0.9 and 1 second, at the landing. Damage at the start of the
            // jump would show in the first check.
            Drive(0.9f);
            EXPECT_EQ(boss->Health(), 5);
            Drive(0.1f);
            EXPECT_EQ(boss->Health(), 4);
            Drive(1);
            EXPECT_NEAR(car->Position().z, -10.1f, 0.2f);
            // Dies right after taking off. The revived car drives for longer than a flight lasts,
            // and the hit must still not come.
            car->OnSign_Attack2(jump);
            car->ProcDead(TYPE_GAMEOVER::falling);
            car->Revive(TYPE_REVIVE::none);
            Game::isPaused = false;
            Drive(2);
            EXPECT_EQ(boss->Health(), 4);
            // The fever of 9 seconds covers the whole flight, so it is still on when the boss is
            // hit: 4 becomes 2.
            param->fever->Use(9, 3);
            car->OnSign_Attack2(jump);
            Drive(1.5f);
            EXPECT_EQ(boss->Health(), 2) << "a fever hits twice as hard";
        }
        world.DestroyNow(car->Owner());
        world.DestroyNow(*track->Child("start"));
    }
}

/// The car must be visible even if the start gate has no door, or one that opens later than the countdown ends.
TEST_F(CarOnRoad, IsThereWhenTheRaceBegins) {
    gate = {0, 0, -1};
    Road({0, 0, 0}, 0, 12);
    Start();
    // Hidden right after the start, then visible after a single frame and still at the gate.
    EXPECT_FALSE(car->modelTransform->IsActive());
    Frame();
    EXPECT_TRUE(car->modelTransform->IsActive());
    EXPECT_NEAR(glm::distance(car->Position(), gate), 0, 0.05f);
}

TEST_F(CarOnRoad, ReverseStunAndEmptinessHoldIt) {
    // Begins 6 blocks behind the car, since driving in reverse needs ground there.
    Road({0, 0, 6}, 0, 30);
    Start();
    Drive(0.5f);
    param->status->SetReverse(0.5f);
    EXPECT_FALSE(car->JumpAvailable());
    float before = car->Position().z;
    Drive(0.4f);
    EXPECT_GT(car->Position().z, before + 0.5f);
    // 0.6 seconds in all, so the reverse of 0.5 is over before the stun begins.
    Drive(0.2f);
    param->status->SetStun(0.5f);
    before = car->Position().z;
    Drive(0.4f);
    EXPECT_EQ(car->Position().z, before);
    EXPECT_FALSE(car->JumpAvailable());
    Drive(0.2f);
    EXPECT_TRUE(car->JumpAvailable());
    param->energy->Reset(0);
    before = car->Position().z;
    Drive(0.5f);
    EXPECT_EQ(car->Position().z, before);
    EXPECT_FALSE(car->JumpAvailable());
}

TEST_F(CarOnRoad, ShowsABalloonWhenItIsStuck) {
    Road({0, 0, 0}, 0, 12);
    engine::SceneObject& wall = Wall({0, 0, -3});
    Start();
    auto* balloon = car->Owner().Child("P_VFX_Car_BalloonStuck");
    Drive(3);
    // The car is stopped 0.7 before the wall, which it reaches after about one second. So the
    // balloon is still hidden after some 2 seconds of standing and shown after 2.6.
    EXPECT_NEAR(car->Position().z, -2.3f, 0.01f);
    EXPECT_FALSE(balloon->IsActive());
    Drive(0.6f);
    EXPECT_TRUE(balloon->IsActive());
    // With the way free again the balloon must vanish within two frames.
    world.DestroyNow(wall);
    Frame(2);
    EXPECT_FALSE(balloon->IsActive());
}

TEST_F(CarOnRoad, AsksForNoMemory) {
    Road({0, 0, 0}, 0, 60);
    Start();
    auto lap = [&] {
        for (int i = 0; i < 4; ++i) {
            car->JumpSingle();
            Drive(0.3f);
            car->JumpMulti();
            Drive(1.2f);
        }
    };
    // The first lap may still allocate, for things that are then kept and used again. Only the
    // second is counted. Both together take 12 seconds, about 28 blocks, which fits on the road of
    // 60.
    lap();
    const std::size_t before = Allocations();
    lap();
    EXPECT_EQ(Allocations(), before);
}
