// What a collision does to the car and to the obstacle.
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "hazards/TestHazards.h"
#include "hazards/bosses/Bullets.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/counting/ScoreManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ShieldParam.h"
#include "modes/motion/states/StatusParam.h"
#include "world/timing/CTSAnimation.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;
using enum PimloEventType;

using ObstacleContacts = TestHazards;

// The car begins each case with energy 6 and the obstacle takes 2, so 4 means that the contact
// hurt and 6 that it did not. Event, energy and collider are checked apart because they do not go
// together: a shield saves the energy and still beats the obstacle, while a momentary shield saves
// it and leaves the obstacle standing.
TEST_F(ObstacleContacts, WhoWins) {
    struct {
        const char* state;
        // Puts the car into the state under test. It has to run after Recover, which clears giant
        // mode and fever left by the case before.
        void (*become)(ParamControl&);
        const char* obstacle;
        PimloEventType heard;  // None = no event
        int energy;
        bool isBeaten;
    } const cases[]{
        {"plain", [](auto&) {}, "", HIT_OBSTACLE, 4, true},
        {"plain", [](auto&) {}, "crashType=none health=3", HIT_OBSTACLE, 4, false},
        {"plain", [](auto&) {}, "health=2", HIT_OBSTACLE, 4, false},
        {"giant", [](auto& param) { param.isGiantMode = true; }, "", CRASH_OBSTACLE, 6, true},
        {"giant", [](auto& param) { param.isGiantMode = true; }, "isGiantTarget=0", HIT_OBSTACLE, 4, true},
        {"feverish", [](auto& param) { param.fever->Use(1, 3); }, "", CRASH_OBSTACLE, 6, true},
        {"feverish", [](auto& param) { param.fever->Use(1, 3); }, "isFeverTarget=0", HIT_OBSTACLE, 4, true},
        {"strong", [](auto& param) { param.setting->obstacleCrashProb[7] = 1; }, "gid=7", None, 6, true},
        {"shielded", [](auto& param) { param.shield->Incr(); }, "", None, 6, true},
        {"safe", [](auto& param) { param.status->SetMomentaryShield(1); }, "", None, 6, false},
        {"ghostly", [](auto& param) { param.setting->obstacleIgnoreProb = 1; }, "", IGNORE_OBSTACLE, 6, false},
        {"ghostly", [](auto& param) { param.setting->obstacleIgnoreProb = 1; }, "isHelper=1", HIT_OBSTACLE, 4, true},
    };
    for (const auto& [state, become, fields, heard, energy, isBeaten] : cases) {
        SCOPED_TRACE(std::string(state) + " car, " + fields);
        Obstacle& obstacle = Put(std::string("crashType=flyAway ") + fields, "ObDamageValueOnce amount=2");
        Recover();
        become(*param);
        // Heard counts over the whole test, so the counts before the contact are kept and the
        // differences compared.
        std::map<PimloEventType, int> before;
        for (PimloEventType type : {HIT_OBSTACLE, CRASH_OBSTACLE, IGNORE_OBSTACLE}) before[type] = Heard(type);
        Meet(obstacle);
        // The comparison counts as 0 or 1: the expected event must come exactly once and the other
        // two not at all. With None, no type matches and all three differences must be 0.
        for (auto [type, count] : before) EXPECT_EQ(Heard(type) - count, type == heard) << int(type);
        EXPECT_EQ(Energy(), energy);
        // A beaten obstacle loses its collider. With health=2 the first contact costs the car 2
        // energy, yet the obstacle stays solid.
        EXPECT_EQ(obstacle.IsColliderEnabled(), !isBeaten);
        // The shielded car spends its one shield on the contact; in the other cases there was none
        // to begin with.
        EXPECT_EQ(param->shield->count, 0);
        // Removed at once, so that an obstacle that was not beaten does not get in the way of the
        // next case.
        world.DestroyNow(obstacle.Owner());
    }
}

/// A bad bend leaves a car at the edge of the road.
TEST_F(ObstacleContacts, QuicksandIsAsBroadAsItLooks) {
    const SceneObject& sand = *ResourceAssetService::CreateGameObject(track, "GameKit/Obstacle/PO_T4_008_Quicksand");
    // The car drives towards negative z, so it starts 0.5 in front of the middle of the sand and
    // 0.4 to the side of it.
    car->Owner().SetPosition(sand.Position() + Vec3(0.4f, 0, 0.5f));
    // The second condition ends the drive if the sand misses the car: 1 past the middle
    // CancelUpdate is still false, and the check below fails instead of waiting on.
    DriveUntil([&] { return car->CancelUpdate() || car->Position().z < sand.Position().z - 1; });
    EXPECT_TRUE(car->CancelUpdate()) << "it drives on";
}

// With both protections at once, giant mode has to be asked first. If the shield came first it
// would be spent, as in the shielded case of WhoWins, and the count would drop to 0.
TEST_F(ObstacleContacts, AShieldOutlastsAFever) {
    Obstacle& obstacle = Put("", "ObDamageValueOnce amount=2");
    param->shield->Incr();
    param->isGiantMode = true;
    Meet(obstacle);
    EXPECT_EQ(param->shield->count, 1);
    EXPECT_EQ(Energy(), 6);
}

/// A car that comes from above, while it falls or right after a tap, flattens the obstacle and takes no damage.
TEST_F(ObstacleContacts, ALandingPressesIt) {
    // Two ways lead to a stomp: falling from above, or a tap a moment ago even if the car is
    // already rising. The second and third cases differ in the time since the tap alone, 0.1 s
    // against 0.5 s. The last one sinks a little too, but at height 0, and that is an ordinary
    // hit.
    struct {
        const char* what;
        float height, upSpeed;
        double sinceTap;
        bool isStomp;
    } const cases[]{
        {"falls on it", 0.5f, -2, 5, true},
        {"taps on its head", 0.3f, 3, 0.1, true},
        {"rises into it", 0.3f, 3, 0.5, false},
        {"drives into it", 0, -0.1f, 5, false},
    };
    for (const auto& [what, height, upSpeed, sinceTap, isStomp] : cases) {
        SCOPED_TRACE(what);
        Obstacle& wolf = Put("pressable=1 crashType=flyAway", "ObDamageValueOnce amount=2");
        Recover();
        const int before = Heard(PRESS_OBSTACLE);
        // Despite its name, downSpeed is positive on the way up: -2 falls, 3 rises, and the bounce
        // below is seen as a value above 1.
        param->jump->downSpeed = upSpeed;
        // The tap is dated back in real time, so pressTime can be set without sending any input.
        param->jump->pressTime = world.realTime - sinceTap;
        Touch(wolf, height);
        EXPECT_EQ(Heard(PRESS_OBSTACLE) - before, isStomp);
        EXPECT_EQ(Energy(), isStomp ? 6 : 4);
        // Stomped or hit, the obstacle can do no more harm. The two outcomes differ in the event,
        // the energy and the squashed shape.
        EXPECT_FALSE(wolf.IsColliderEnabled());
        if (isStomp) {
            EXPECT_GT(param->jump->downSpeed, 1) << "it bounces off";
            // The squash is animated and needs a moment before the scale can be measured.
            Drive(0.3f);
            EXPECT_LT(wolf.Owner().LocalScale().y, 0.8f) << "flat";
            EXPECT_GT(wolf.Owner().LocalScale().x, 1.1f) << "and broad";
        }
        // Both ends, flattened or flown away, must be over within this time and leave the object
        // switched off.
        Drive(2);
        EXPECT_FALSE(wolf.Owner().IsActive());
        world.DestroyNow(wolf.Owner());
    }
}

// Each behaviour is tried on an obstacle of its own, and its effect is looked for directly after
// the touch. The speeds fit a start at 2: a percent of -0.25 leaves 1.5 and an amount of -12
// leaves 1.6. The larger cuts, -0.9 and -30, both end at 1.2, since a slowed car keeps that much
// speed.
TEST_F(ObstacleContacts, BehavioursActOnce) {
    const std::string sparks = "particle=Sparks";
    struct {
        const char* behaviour;
        // A std::function, because the checks capture the fixture by reference and so cannot be
        // plain function pointers like those in WhoWins.
        std::function<bool()> hasActed;
    } const cases[]{
        {"ObDamageValueOnce amount=2", [&] { return Energy() == 4; }},
        {"ObDamageValueOnce amount=2 active=0", [&] { return Energy() == 6; }},
        {"ObSpeedPercentOnce percent=-0.25", [&] { return std::abs(param->move->speed - 1.5f) < 0.1f; }},
        {"ObSpeedPercentOnce percent=-0.9", [&] { return std::abs(param->move->speed - 1.2f) < 0.1f; }},
        {"ObSpeedValueOnce amount=-12", [&] { return std::abs(param->move->speed - 1.6f) < 0.1f; }},
        {"ObSpeedValueOnce amount=-30", [&] { return std::abs(param->move->speed - 1.2f) < 0.1f; }},
        {"ObScoreOnce amount=50", [&] { return game->mgrScore->Score() == 50; }},
        {"ObScoreOnce amount=50 prob=0", [&] { return game->mgrScore->Score() == 50; }},
        {"ObCoinOnce", [&] { return game->mgrScore->Coin() == 1; }},
        {"ObMomentaryShield duration=1", [&] { return param->status->IsMomentaryShield(); }},
        {"ObStun duration=1", [&] { return param->status->IsStun(); }},
        {"ObReverse duration=1", [&] { return param->status->IsReverse() && param->effect->hasTween; }},
        {"ObTweenJump downSpeed=1 forwardSpeed=1 duration=0.3", [&] { return param->jump->downSpeed > 1 && param->effect->hasTween; }},
        {"ObTweenSlip duration=1", [&] { return car->mgrAnimation->IsRunning(TYPE_CAR_TWEEN::spin); }},
        {"ObAnimationOnce modelAnim=Spin duration=1", [&] { return car->modelAnim->IsPlaying("Spin") && param->effect->hasTween; }},
        {"ObAnimationOnce modelAnim=Shake", [&] { return car->modelAnim->IsPlaying("Shake") && !param->effect->hasTween; }},
    };
    for (const auto& [behaviour, hasActed] : cases) {
        SCOPED_TRACE(behaviour);
        Obstacle& obstacle = Put("", behaviour);
        // Energy and speed start afresh here, but the score does not. The case with prob=0
        // therefore expects the 50 points of the case before it, unchanged, and relies on coming
        // right after it.
        Recover();
        Touch(obstacle);
        EXPECT_TRUE(hasActed());
        world.DestroyNow(obstacle.Owner());
    }
}

TEST_F(ObstacleContacts, OthersActAsLongAsTheCarStays) {
    // Behaviours are separated by semicolons, and one contact sets off all four.
    Obstacle& bog =
        Put("", "ObDamageValueStay amount=1 duration=0.5;ObAnimationStay modelAnim=Slip;ObPush speed=0.5;ObParticleOnce particle=Sparks");
    // Without speed the car stays in the bog until the test moves it.
    param->setting->speedMax = 0;
    param->move->speed = 0;
    Touch(bog);
    // Damage falls at the first contact and then every 0.5 s. After 0.4 s it has struck once, 6 -
    // 1 = 5; after 0.9 s twice, which leaves 4.
    Drive(0.4f);
    EXPECT_EQ(Energy(), 5) << "at once";
    EXPECT_TRUE(bog.Owner().Child("Sparks")->IsSelfActive());
    EXPECT_TRUE(car->modelAnim->IsPlaying("Slip"));
    EXPECT_EQ(param->effect->pushClampOffset, Vec3(0, 0, -0.5f));
    Drive(0.5f);
    EXPECT_EQ(Energy(), 4) << "and again";
    // Two seconds would be time for four more strikes. None may come, since the interval runs in
    // game time.
    Game::isPaused = true;
    Drive(2);
    EXPECT_EQ(Energy(), 4);
    Game::isPaused = false;

    // Moved out by hand, as the car has no speed of its own. Leaving has to stop the damage, the
    // animation and the push together.
    car->Owner().Move({0, 0, -3});
    Drive(2);
    EXPECT_EQ(Energy(), 4);
    EXPECT_FALSE(car->modelAnim->IsPlaying("Slip"));
    EXPECT_EQ(param->effect->pushClampOffset, Vec3(0));

    Touch(bog);
    // One frame is enough, because a new visit does not wait out the rest of the old interval.
    Frame();
    EXPECT_EQ(Energy(), 3) << "a new visit";
    // The car is still inside when the bog goes, so no leaving is noticed and the destruction
    // itself has to take the push back.
    bog.DestroyAll();
    EXPECT_EQ(param->effect->pushClampOffset, Vec3(0)) << "what is gone pushes nobody";
}

// The push follows the heading of the fan: 0 is negative z, 1 negative x, 2 positive z and 3
// positive x. It works if the facing fits how the fan stands to the car, which drives with heading
// 0. A forward fan with heading 2 would face the car and gives nothing, while a backward one with
// the same heading pushes it back by 1.
TEST_F(ObstacleContacts, PushersMindWhereCarsComeFrom) {
    struct {
        const char* facing;
        int heading;
        Vec3 push;
    } const cases[]{
        {"forward", 0, {0, 0, -1}}, {"forward", 2, {0, 0, 0}},  {"backward", 2, {0, 0, 1}}, {"sideways", 1, {-1, 0, 0}},
        {"sideways", 3, {1, 0, 0}}, {"sideways", 0, {0, 0, 0}}, {"upward", 0, {0, 0, 0}},
    };
    for (const auto& [facing, heading, push] : cases) {
        SCOPED_TRACE(std::string(facing) + " " + std::to_string(heading));
        Obstacle& fan = Put("", std::string("ObPush speed=1 facing=") + facing, heading);
        Touch(fan);
        EXPECT_EQ(param->effect->pushClampOffset, push);
        world.DestroyNow(fan.Owner());
        // Pushes add up, so each case has to start from zero.
        param->effect->Reset();
    }
}

// The damage of 5 is less than the car's energy of 6: the car must die although its energy would
// have lasted.
TEST_F(ObstacleContacts, SomeKill) {
    Obstacle& saw = Put("", "ObDeath damage=5");
    Meet(saw);
    EXPECT_TRUE(car->isDead);
    EXPECT_EQ(Heard(GAME_OVER), 1);
}

TEST_F(ObstacleContacts, AThrowEndsOffTheTrack) {
    // Heading 1 throws towards negative x, beyond the side of the track.
    Obstacle& spring = Put("", "ObTweenThrow distance=4 height=2 duration=0.5", 1);
    param->energy->Reset(1);
    Touch(spring);
    // 0.4 s is still within the flight of 0.5 s: the car is out to the side, high up and alive. At
    // 0.7 s the flight is over, there is no road below, and the car must be dead.
    Drive(0.4f);
    EXPECT_LT(car->Position().x, -1);
    EXPECT_GT(car->Position().y, 1);
    EXPECT_FALSE(car->isDead);
    Drive(0.3f);
    EXPECT_TRUE(car->isDead);
}

TEST_F(ObstacleContacts, HitsCountAndWearOff) {
    // Two hits are needed. After the first, the collider is off for autoActiveTime, 1 s, so that
    // one contact does not count twice.
    Obstacle& post = Put("health=2 crashType=blink autoActiveTime=1", "ObDamageValueOnce amount=1");
    Meet(post);
    EXPECT_FALSE(post.IsColliderEnabled()) << "harmless for a second";
    // The pause lasts longer than the harmless second and must not use it up.
    Game::isPaused = true;
    Drive(2);
    EXPECT_FALSE(post.IsColliderEnabled()) << "of the game";
    Game::isPaused = false;
    Drive(1);
    EXPECT_TRUE(post.IsColliderEnabled());

    Touch(post);
    // Two hits at 1 each, from 6.
    EXPECT_EQ(Energy(), 4);
    int changes = 0;
    bool isShown = true;
    SceneObject& model = *post.Owner().Child("model");
    // The limit of 120 frames, about 2 s, ends the loop for a post that never vanishes. The check
    // after it then fails.
    for (int i = 0; i < 120 && post.Owner().IsActive(); ++i) {
        Frame();
        changes += std::exchange(isShown, model.IsSelfActive()) != isShown;
    }
    EXPECT_FALSE(post.Owner().IsActive()) << "blinks, and is gone";
    EXPECT_GE(changes, 5);
}

TEST_F(ObstacleContacts, ConesFlyInAnArc) {
    Obstacle& cone = Put("crashType=flyAway");
    const Vec3 stood = cone.Position();
    Meet(cone);
    float top = 0;
    // The fall below -5 is a way out for a cone that is never switched off. It leaves the loop
    // still active and fails the last check of this part.
    while (cone.Owner().IsActive() && cone.Position().y > -5) {
        top = std::max(top, cone.Position().y);
        Frame();
    }
    EXPECT_GT(top, 0.5f);
    EXPECT_GT(glm::distance(cone.Position(), stood), 1);
    EXPECT_FALSE(cone.Owner().IsActive());

    // A broad floor, 20 wide, so that the obstacle lands on something wherever the arc takes it.
    // The cone before had no need to land.
    Road({0, 0, 0}, 0, 100).Get<engine::BoxCollider>()->SetSize({20, 0.5f, 100});
    Obstacle& tough = Put("crashType=flyAway destroyAfterCrash=0");
    Meet(tough);
    Drive(2);
    EXPECT_TRUE(tough.IsColliderEnabled()) << "it stands again where it has landed";
    // The turned up vector has y = 1 if the obstacle stands straight, whichever way it faces, so a
    // turn about the vertical axis is allowed.
    EXPECT_NEAR((tough.Owner().Rotation() * engine::up3).y, 1, 0.001f) << "upright";
}

TEST_F(ObstacleContacts, BulletsHitWhatTheyMay) {
    for (bool isTarget : {true, false}) {
        Obstacle& post = Put(std::string("crashType=blink isBulletTarget=") + (isTarget ? "1" : "0"));
        SceneObject& shot = world.Create("shot");
        shot.Add<engine::SphereCollider>().SetTrigger(true);
        // The shot starts 3 in front of the post and must not move while the game is paused.
        shot.SetPosition(post.Position() + Vec3(0, 0, 3));
        shot.Add<BulletControl>().Init(0.3f, 6);
        const Vec3 from = shot.Position();
        Game::isPaused = true;
        Drive(0.6f);
        EXPECT_EQ(shot.Position().z, from.z);
        Game::isPaused = false;
        Drive(0.6f);
        // The count runs over both rounds: the target raises it to 1, and the post that is no
        // target must leave it there, with its collider still on.
        EXPECT_EQ(Heard(EXPLOSION_OBSTACLE), 1);
        EXPECT_EQ(post.IsColliderEnabled(), !isTarget);
        world.DestroyNow(post.Owner());
    }
}

TEST_F(ObstacleContacts, AFountainSpraysEachTime) {
    auto& fountain = *ResourceAssetService::CreateGameObject(track, "GameKit/Obstacle/PO_T4_002_WaterColumn")->Get<Obstacle>();
    fountain.Owner().SetPosition({0, 0, -50});
    const auto* spray = fountain.Owner().GetBelow<engine::ParticleSystem>(true);
    // The second contact shows that the spray can start again after it has run out.
    for (int contact : {1, 2}) {
        Touch(fountain);
        Frame(3);
        EXPECT_TRUE(spray->IsPlaying()) << contact;
        // Taken 30 back. At the usual pace the car covers about 9 in the next 4 s and does not
        // reach the fountain at -50 again.
        car->Owner().SetPosition({0, 0, -20});
        Drive(4);
        EXPECT_FALSE(spray->IsPlaying()) << contact;
    }
}

/// A protected car, for instance right after a rocket, must be lifted too, or it falls into the gap behind the fountain.
TEST_F(ObstacleContacts, FountainsLiftProtectedCars) {
    for (const char* name : {"PO_T4_002_WaterColumn", "PO_T4_003_WaterColumnCrazy", "PO_T4_007_JumpPad"}) {
        auto& fountain = *ResourceAssetService::CreateGameObject(track, std::string("GameKit/Obstacle/") + name)->Get<Obstacle>();
        fountain.Owner().SetPosition({0, 0, -50});
        Recover();
        // With this shield a contact causes no hit event and no damage, as the safe car in WhoWins
        // shows. The lift must not be skipped along with them.
        param->status->SetMomentaryShield(1);
        Touch(fountain);
        EXPECT_TRUE(param->jump->Active()) << name;
        world.DestroyNow(fountain.Owner());
    }
}

/// 4.5 blocks take 1.95 s on a free road. The shipped obstacles change that time, lift the car or push it aside.
TEST_F(ObstacleContacts, TricksAreFelt) {
    struct {
        const char* name;
        int heading;
        // Bounds for the time in seconds, the expected peak height, and the least distance to the
        // side at the end.
        float fastest, slowest, height, aside;
    } const cases[]{
        {"PO_T1_002_Stand", 0, 2, 2.5f, 0, 0},
        {"PO_T1_005_Block", 0, 2, 2.5f, 0, 0},
        {"PO_T4_002_WaterColumn", 0, 1.8f, 2.2f, 0.7f, 0},
        {"PO_T4_003_WaterColumnCrazy", 0, 1.8f, 2.2f, 0.7f, 0},
        {"PO_T4_005_Bumper", 0, 3, 5, 0, 0},
        {"PO_T4_006_RockRoll", 0, 2.5f, 3, 0, 0},
        {"PO_T4_007_JumpPad", 0, 1.8f, 2, 0.7f, 0},
        {"PO_T5_001_TileSand", 0, 2.2f, 2.8f, 0, 0},
        {"PO_T5_002_TileWater", 0, 2.2f, 2.8f, 0, 0},
        {"PO_T5_003_TileBelt", 0, 1.5f, 1.85f, 0, 0},
        {"PO_T5_003_TileBelt", 2, 2.2f, 2.8f, 0, 0},
        {"PO_T5_005_TileFan", 1, 1.9f, 2, 0, 0.1f},
        {"PO_T5_006_TileSnow", 0, 2.05f, 2.2f, 0, 0},
        {"PO_T4_001_Tornado", 0, 0, 2, 2.5f, 0},
    };
    for (const auto& [name, heading, fastest, slowest, height, aside] : cases) {
        SCOPED_TRACE(name);
        SceneObject& thing = *ResourceAssetService::CreateGameObject(track, std::string("GameKit/Obstacle/") + name);
        // The heading matters for belts and fans: the same belt takes less than 1.85 s with
        // heading 0 and more than 2.2 s with heading 2.
        thing.Place({0, 0, -30}, Constants::ROTATIONS[std::size_t(heading)]);
        thing.Get<Obstacle>()->LazyStart();
        Recover();
        car->Owner().SetPosition({0, 0, -28.5f});
        float seconds = 0, top = 0;
        // Runs from -28.5 to -33, which are the 4.5 blocks, at 60 frames a second. It gives up
        // after 9 s, and it also stops when the car is no longer driven, as with the tornado.
        for (; seconds < 9 && car->Position().z > -33 && !car->CancelUpdate(); seconds += 1 / 60.f) {
            Frame();
            top = std::max(top, car->Position().y);
        }
        EXPECT_TRUE(seconds > fastest && seconds < slowest) << seconds;
        // A lift may miss its height by 0.6, so 0.7 accepts peaks from 0.1 to 1.3. Where none is
        // expected, the car must stay within 0.01 of the ground.
        EXPECT_NEAR(top, height, height > 0 ? 0.6f : 0.01f);
        EXPECT_GE(std::abs(car->Position().x), aside);
        world.DestroyNow(thing);
    }
    // Looks at the state that the last case left behind, so the tornado has to stay at the end of
    // the table.
    EXPECT_TRUE(car->CancelUpdate()) << "the last one kills";
}

/// The height of a bar decides how to get past it: without a jump, with one, or with two.
TEST_F(ObstacleContacts, BarsAskForSoManyHops) {
    struct {
        const char* name;
        // A pole that is down stops a car without a jump: true, false, false. One that is up lets
        // it pass below and catches it in the air: false, true, true.
        std::array<bool, 3> hits;  // without a jump, with one, with two
    } const cases[]{
        {"PO_T1_003_PoleDown", {true, false, false}},      {"PO_T1_004_PoleUp", {false, true, true}},
        {"PO_T1_011_SpikePoleDown", {true, false, false}}, {"PO_T1_012_SpikePoleMiddle", {true, true, false}},
        {"PO_T1_014_SpikePoleUp", {false, true, true}},    {"PO_T1_008_SpikeMat", {true, false, false}},
        {"PO_T1_017_WingSpike", {true, true, false}},      {"PO_T1_025_SpikePollRoll_2B", {true, false, false}},
        {"PO_T1_030_SpikeBlock1x3", {true, true, false}},
    };
    for (const auto& [name, hits] : cases) {
        for (int hops = 0; hops < 3; hops++) {
            SCOPED_TRACE(std::string(name) + ", hops: " + std::to_string(hops));
            SceneObject& bar = *ResourceAssetService::CreateGameObject(track, std::string("GameKit/Obstacle/") + name);
            bar.SetPosition({0, 0, -30});
            Recover();
            car->Owner().SetPosition({0, 0, -28});
            const int before = Heard(HIT_OBSTACLE);
            // Where the first jump begins. Two hops need a longer run-up: with a speed of 2, one
            // hop starts at -29.4 and two at -29.
            const float speed = param->move->speed, start = -30 + speed * (hops == 2 ? 0.5f : 0.3f);
            int done = 0;
            while (car->Position().z > -32) {
                // The second hop waits until the first no longer rises, that is until downSpeed is
                // 0 or less. Tapped earlier, it would waste height.
                if (done < hops && car->Position().z < start && (done == 0 || param->jump->downSpeed <= 0)) {
                    // The count before the increment chooses the jump: 0 gives the single one, 1
                    // the multi jump in the air.
                    done++ == 0 ? car->JumpSingle() : car->JumpMulti();
                }
                Frame();
            }
            // Any rise counts as a hit, however often the bar touches the car.
            EXPECT_EQ(Heard(HIT_OBSTACLE) > before, hits[std::size_t(hops)]);
            world.DestroyNow(bar);
        }
    }
}
