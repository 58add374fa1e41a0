// A car drives over the signs that are used in the stages.
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Split.h"
#include "hazards/signs/SignBlockAction.h"
#include "hazards/signs/SignRoadTrigger.h"
#include "hazards/signs/SignTriggers.h"
#include "hazards/signs/SignTurn.h"
#include "hazards/signs/SignTutorial.h"
#include "hazards/signs/gates/SignGates.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "world/maps/InfoReader.h"
#include "world/track/TrackManager.h"

using namespace pimlo;
using engine::Vec3;
using engine::world;
using enum PimloEventType;

// The road runs 60 blocks from the origin along −z, so the car's z falls as it drives, and signs
// at lower z come later.
struct SignTest : TestCar {
    SignTest() { Road({0, 0, 0}, 0, 60); }

    /// Puts one of the game's signs on the road.
    template <class Sign>
    Sign& Put(const char* name, float z) {
        SceneObject* object = ResourceAssetService::CreateGameObject(track, std::string("GameKit/Signs/") + name);
        object->SetPosition({0, 0, z});
        auto* sign = object->GetBelow<Sign>();
        // The tests repeat this call after each SetEuler, since the sign's direction has to follow
        // its new rotation.
        sign->UpdateDirection();
        return *sign;
    }
    void DriveTo(float z) {
        // A failed ASSERT in a helper leaves only the helper; the calling test goes on after it.
        ASSERT_TRUE(DriveUntil([&] { return car->Position().z <= z; }));
    }
    void BringBack(float z = 0) {
        // Puts the car at a place of the test's choice, whereas car->Revive takes it to the last
        // check gate. The frame afterwards lets the world take in the new place.
        param->Revive(car->Owner(), TYPE_REVIVE::none, {0, 0, z}, engine::noRotation, 0);
        Frame();
    }
    static bool Tap(CarActor& car) {
        SignBase* sign = Game::triggeredSign.Get();
        if (sign) sign->OnSignAction(car);
        return sign;
    }
};

// ---- turns

/// Measures for how long a tap counts as great, as good, or at all. The stages are designed for these times.
TEST_F(SignTest, TurnsGiveThePlayerTheTimeThatTheStagesPromise) {
    SignTurn& sign = Put<SignTurn>("P_Sign_02_TurnCW", -5);
    sign.Owner().SetEuler({0, 90, 0});
    sign.UpdateDirection();
    Start();
    param->setting->speedMax = 2.3f;
    // Three blocks to reach full speed, so that the frames counted below stand for equal
    // stretches.
    DriveTo(-3);
    int waiting = 0, great = 0, good = 0;
    for (; car->Position().z > -7; Frame()) {
        if (Game::triggeredSign != &sign) continue;
        const float score = sign.GetTouchScore(car->Owner(), param->move->useX);
        // Each frame counts 1 / 60 s. At 2.3 blocks a second, 0.13 s is 0.3 blocks, so 0.15 on
        // each side of the sign; 0.33 s is 0.76, so 0.38 on each side. This fits the cases of the
        // next test, where 0.14 is great, −0.16 good and 0.38 bad.
        ++waiting;
        great += score < sign.distGreat;
        good += score < sign.distGood;
    }
    EXPECT_NEAR(float(great) / 60, 0.13f, 0.02f);
    EXPECT_NEAR(float(good) / 60, 0.33f, 0.02f);
    EXPECT_NEAR(float(waiting) / 60, 0.5f, 0.03f);
}

/// Keeps the grade of the last turn.
struct Grades : engine::Object {
    Grades() { G::ED->AddEventListener(TURN, this, &Grades::Hear); }
    void Hear(EActionEvent& e) { grade = ACTION_RESULT(e.result), isPerfect = e.isPerfectAction; }
    ACTION_RESULT grade{};
    bool isPerfect = false;
};

TEST_F(SignTest, TapsAreGradedByTheirDistanceAlongTheWay) {
    using enum ACTION_RESULT;
    struct {
        // A positive `ahead` is short of the sign, as the car comes from higher z. What lies aside
        // doesn't count.
        float ahead, aside;  // blocks from the sign
        float widening, chance;
        // Fever, or a chance of 1, turns the bad tap at 0.38 into a great and perfect one, without
        // loss of energy. A tap that is great by itself is not called perfect, even with both. A
        // widening of 0.5 makes 0.2 great and 0.5 good.
        bool hasFever;
        ACTION_RESULT grade;
        bool isPerfect;
        int energy;
    } const cases[]{
        {0, 0.2f, 0, 0, false, great, false, 6}, {0.14f, 0, 0, 0, false, great, false, 6},   {-0.16f, 0, 0, 0, false, good, false, 6},
        {0.38f, 0, 0, 0, false, bad, false, 5},  {0.2f, 0, 0.5f, 0, false, great, false, 6}, {0.5f, 0, 0.5f, 0, false, good, false, 6},
        {0.38f, 0, 0, 0, true, great, true, 6},  {0.38f, 0, 0, 1, false, great, true, 6},    {0, 0, 0, 1, true, great, false, 6},
    };
    SignTurn& sign = Put<SignTurn>("P_Sign_01_TurnCCW", -5);
    sign.hasDamage = true;
    Start();
    Frame();
    const Grades heard;
    for (const auto& [ahead, aside, widening, chance, hasFever, grade, isPerfect, energy] : cases) {
        // What the last case left is cleared first: the shown grade, the energy, the fever, and
        // the movement, which a tap on a turn changes.
        sign.ClearActionState();
        param->energy->Reset(6);
        param->setting->actionScale = widening;
        param->setting->actionPerfectProb = chance;
        param->move->Reset(0, 2);
        param->fever->active = hasFever;
        car->Owner().SetPosition({aside, 0, -5 + ahead});
        // Called directly, as the car is set down rather than driven in, so no sign needs to be
        // waiting.
        sign.OnSignAction(*car);
        EXPECT_EQ(heard.grade, grade) << ahead;
        EXPECT_EQ(heard.isPerfect, isPerfect) << ahead;
        EXPECT_EQ(param->energy->remains, energy) << ahead;
        EXPECT_FALSE(sign.Owner().Child("Look")->IsActive()) << "it shows the grade";
    }
    sign.ClearActionState();
    EXPECT_TRUE(sign.Owner().Child("Look")->IsActive());
}

TEST_F(SignTest, WaitOnlyForCarsThatCanUseThem) {
    SignTurn& sign = Put<SignTurn>("P_Sign_02_TurnCW", -5);
    Start();
    for (int heading : {0, 1, 2, 3}) {
        BringBack();
        sign.Owner().SetEuler({0, float(heading * 90), 0});
        sign.UpdateDirection();
        bool hasWaited = false;
        ASSERT_TRUE(DriveUntil([&] {
            // Gathered over the whole drive, because the sign no longer waits in the last frame.
            hasWaited |= Game::triggeredSign == &sign;
            return car->Position().z < -7;
        }));
        EXPECT_EQ(hasWaited, heading == 1) << heading;
        EXPECT_FALSE(Game::triggeredSign);
    }
}

/// Positive if the white arrow on a sign's board points along `way`: its mesh reaches further to that side.
static float Reach(SignBase& sign, Vec3 way) {
    const auto& board = *sign.Owner().Child("Look")->GetBelow<engine::MeshRenderer>(true);
    const engine::Mesh& mesh = *board.GetMesh();
    const float top = mesh.LocalBounds().high.y;
    float ahead = 0, behind = 0;
    for (const auto& corner : mesh.Fine().corners) {
        // The arrow is the highest part of the mesh, so corners below the top are skipped. If the
        // rest reach 0.4 along the way and 0.3 against it, the result is 0.1.
        if (corner.at.y < top - 0.01f) continue;
        const float at = glm::dot(board.Owner().Rotation() * corner.at, way);
        ahead = std::max(ahead, at), behind = std::max(behind, -at);
    }
    return ahead - behind;
}

TEST_F(SignTest, ArrowsPointWhereTheCarWillGo) {
    const std::pair<const char*, int> cases[]{{"P_Sign_01_TurnCCW", 3}, {"P_Sign_02_TurnCW", 1}, {"P_Sign_08_Turn", 1}};
    // A cross road from x 5 to −5, so that the car has ground under it whichever way a sign sends
    // it.
    Road({5, 0, -5}, 1, 11);
    Start();
    for (const auto& [name, wayOut] : cases) {
        BringBack(-3);
        param->move->Reset(0, 2);
        auto& sign = Put<SignTurn>(name, -5);
        sign.Owner().SetEuler({0, float(wayOut * 90), 0});  // as maps do
        sign.UpdateDirection();
        DriveTo(-5);
        ASSERT_TRUE(Tap(*car)) << name;
        const Vec3 from = car->Position();
        // The way is taken from what the car did, not from the sign, so an arrow that disagrees
        // with its own turn is found.
        Drive(0.7f);
        const Vec3 way = glm::normalize(car->Position() - from);
        EXPECT_GT(Reach(sign, way), 0.01f) << name;
        world.DestroyNow(sign.Owner());
    }
}

// ---- other taps

TEST_F(SignTest, GiveWhatTheTapDeserves) {
    const struct {
        const char* name;
        float at;
        int fever;  // seconds
    } cases[]{{"P_Sign_13_Nitro", -4.95f, 2}, {"P_Sign_13_Nitro", -4.8f, 1}, {"P_Sign_13_Nitro", -4.6f, 0}};
    Start();
    Frame();
    for (const auto& [name, at, fever] : cases) {
        param->fever->Reset();
        SignBase& sign = Put<SignBase>(name, -5);
        car->Owner().SetPosition({0, 0, at});
        sign.OnSignAction(*car);
        EXPECT_EQ(param->fever->active, fever > 0);
        if (fever) { EXPECT_EQ(param->fever->duration, float(fever)); }
    }
}

TEST_F(SignTest, AStopSignHoldsTheCarUntilTheNextTap) {
    SignBase& sign = Put<SignBase>("P_Sign_05_Pause", -5);
    Start();
    DriveTo(-4.9f);
    ASSERT_TRUE(Tap(*car));
    EXPECT_TRUE(sign.Owner().Child("Press")->IsActive());
    Drive(0.5f);
    // Half a second is left for coming to rest; from then on z must be exactly the same.
    const float stands = car->Position().z;
    Drive(2);
    EXPECT_EQ(car->Position().z, stands);
    ASSERT_TRUE(Tap(*car)) << "it still waits, wherever the car came to rest";
    EXPECT_TRUE(sign.Owner().Child("Look")->IsActive());
    DriveTo(-8);
}

TEST_F(SignTest, AStopSignHoldsNobodyInTheAir) {
    Put<SignBase>("P_Sign_05_Pause", -5);
    Start();
    DriveTo(-4.3f);
    car->JumpSingle();
    ASSERT_TRUE(DriveUntil([&] { return Game::triggeredSign && car->Position().y > 0.3f; }));
    ASSERT_TRUE(Tap(*car));
    // Taken in the frame of the tap: the car stops going forward at once, but still has to come
    // down.
    const float z = car->Position().z;
    Drive(1);
    EXPECT_NEAR(car->Position().y, 0, 0.05f);
    EXPECT_EQ(car->Position().z, z);
    track->Child("_Road")->ChildAt(0)->SetActive(false);
    Drive(0.3f);
    // Free fall for 0.3 s is about 0.5 × 9.8 × 0.3² = 0.44. Speed gathered in the second of
    // standing would add nearly 3 blocks and break the lower limit.
    EXPECT_LT(car->Position().y, -0.3f) << "nor where the ground has gone";
    EXPECT_GT(car->Position().y, -1) << "it has gathered no speed while it stood";
}

TEST_F(SignTest, AStopSignIsAsBeforeWhenTheCarThatItHeldHasDied) {
    SignBase& sign = Put<SignBase>("P_Sign_05_Pause", -5);
    const auto& box = *sign.Owner().Get<engine::BoxCollider>();
    const Vec3 size = box.Size();
    Start();
    DriveTo(-4.9f);
    ASSERT_TRUE(Tap(*car));
    // While it holds the car the sign's box is wider, so that the car stays inside wherever it
    // stops. Revival has to bring back both the size and the look, or the sign would reach the car
    // too early next time.
    EXPECT_GT(box.Size().x, size.x);
    car->ProcDead(TYPE_GAMEOVER::falling);
    car->Revive(TYPE_REVIVE::none);
    Game::isPaused = false;
    EXPECT_EQ(box.Size(), size);
    EXPECT_TRUE(sign.Owner().Child("Look")->IsActive());
    DriveTo(-8);
}

// ---- gates

TEST_F(SignTest, TheEndGateTakesThePlaceOfTheStartOnceTheCarIsOnItsWay) {
    Start();
    auto& start = *game->mgrTrack->StartSignTransform()->Get<SignStart>();
    start.ctlGame = game;
    Frame();
    const Vec3 place = start.Position();
    car->controlable = false;  // the car's position doesn't count while the stage is being built
    start.Owner().SetPosition({9, 0, 0});
    Frame();
    EXPECT_TRUE(start.Owner().IsActive());
    car->controlable = true;
    // Back in its place before control returns: at 9 blocks away the gate would already count as
    // left behind.
    start.Owner().SetPosition(place);
    DriveTo(-2.4f);
    EXPECT_TRUE(start.Owner().IsActive());
    EXPECT_FALSE(game->mgrTrack->EndSignTransform()->IsActive());
    // So the gates change places between z −2.4 and −2.6; the extra frame lets the start sign
    // notice.
    DriveTo(-2.6f);
    Frame();
    EXPECT_FALSE(start.Owner().IsActive());
    EXPECT_TRUE(game->mgrTrack->EndSignTransform()->IsActive());
}

TEST_F(SignTest, ALapEndsBehindTheGateButNotByARevive) {
    Put<SignEnd>("P_Sign_00_EndPoint", -5);
    Start();
    ASSERT_TRUE(DriveUntil([&] { return !car->controlable; }));
    // The gate has taken control but the lap is not yet counted. A revival in that gap must cancel
    // it, so LAP_END stays at 0 until the second passage.
    car->Revive(TYPE_REVIVE::none);
    Drive(0.2f);
    EXPECT_TRUE(car->controlable);
    EXPECT_EQ(Heard(LAP_END), 0);
    DriveTo(-8);
    EXPECT_EQ(Heard(LAP_END), 1);
}

TEST_F(SignTest, CheckGatesLightUpAndAreWhereTheCarComesBackTo) {
    SignCheck& first = Put<SignCheck>("P_Sign_10_CheckPoint_L", -4);
    SignCheck& second = Put<SignCheck>("P_Sign_10_CheckPoint_R", -8);
    Start();
    DriveTo(-5);
    EXPECT_TRUE(first.aniOn->IsActive());
    EXPECT_FALSE(second.aniOn->IsActive());
    DriveTo(-9);
    EXPECT_FALSE(first.aniOn->IsActive());
    EXPECT_TRUE(second.aniOn->IsActive());
    EXPECT_EQ(Heard(CHECK_POINT), 2);
    car->Revive(TYPE_REVIVE::none);
    EXPECT_EQ(car->Position().z, -8);
}

// ---- signs that move other things

/// Logs the calls of signs: s = start, 1 and 0 = switched on and off.
struct Target : engine::Component, IStartTriggerTarget, IToggleTriggerTarget {
    struct Description;
    void OnSignTriggerStart() override { calls += "s"; }
    void OnSignTriggerToggle(bool isOn) override { calls += isOn ? "1" : "0"; }
    std::string calls;
};
DESCRIBE(Target) {}

TEST_F(SignTest, StartAndSwitchTheirTargets) {
    auto& target = world.Create("target", track).Add<Target>();
    auto& start = Put<SignTriggerStart>("P_Sign_20_StartTrigger", -4);
    auto& toggle = Put<SignTriggerToggle>("P_Sign_21_ToggleTrigger", -7);
    start.targetList = toggle.targetList = {&target.Owner(), track};  // `track` is no possible target and must be ignored
    start.InitTriggerTargets();
    toggle.InitTriggerTargets();
    Start();
    DriveTo(-9);
    BringBack();
    DriveTo(-9);
    // Two passages: the start sign calls each time, the toggle switches on and then off.
    EXPECT_EQ(target.calls, "s1s0");

    target.calls.clear();
    toggle.Owner().SetActive(false);
    start.triggerType = TYPE_TRIGGER::stay;
    for (float duration : {2.f, 0.3f}) {  // a passage takes about half a second
        start.duration = duration;
        BringBack();
        DriveTo(-9);
        // With 2 s the car is gone too soon and nothing is called; with 0.3 s it stays long
        // enough. The log isn't cleared in between, as the first passage leaves it empty.
        EXPECT_EQ(target.calls, duration > 1 ? "" : "s");
    }
}

TEST_F(SignTest, ARoadFallsOnceItHasCarriedEnoughCars) {
    SceneObject& road = world.Create("road", track);
    SceneObject& object = world.Create("trigger", track);
    object.SetPosition({0, 0, -4});
    object.Add<engine::BoxCollider>().SetTrigger(true);
    auto& sign = object.Add<SignRoadTrigger>();
    sign.road = &road;
    sign.hitCountMax = 2;
    Start();
    for (int life = 0; life < 2; life++) {
        DriveTo(-6);
        Drive(0.6f);
        EXPECT_EQ(road.Position().y, 0);
        // BringBack leaves the count as it is, so the next passage is the second and the road
        // falls by 3. car->Revive below raises the road and starts the count anew, which the
        // second life checks.
        BringBack();
        DriveTo(-4.5f);
        Drive(0.6f);
        EXPECT_NEAR(road.Position().y, -3, 0.001f);
        car->Revive(TYPE_REVIVE::none);
        BringBack();
    }
    EXPECT_EQ(road.Position().y, 0);
}

// ---- tutorials

TEST_F(SignTest, LessonsAreReadWithCare) {
    const std::string step = ",I,1,2,tuto_turn,3,1,1,0,1.5,2,1,0.5,0,1";
    const struct {
        std::string config;
        bool isSound;
        std::size_t steps;
        // Reading ends after an A part: the step behind A,0 is neither stored nor an error. A list
        // that is cut short or has an unknown letter is damaged, but keeps the steps read until
        // then, even one that is itself cut short.
        float arrow;
    } cases[]{
        {"AT,1,0,1,3,2", true, 0, 0},
        {"AT,1,0,1,3,2" + step + step, true, 2, 0},
        {"AT,1,0,1,3,2" + step + ",A,2,1,,3,1", true, 1, 90},
        {"AT,1,0,1,3,2" + step + ",A,0" + step, true, 1, 0},
        {"AT,1,0,1,3,2" + step + ",A,2,1", false, 1, 0},
        {"AT,1,0,1,3,2" + step + ",B,1", false, 1, 0},
        {"AT,1,0,1,3,2,I,1,2,tuto_turn", false, 1, 0},
        {"AT,1,0", false, 0, 0},
    };
    for (const auto& [config, isSound, steps, arrow] : cases) {
        auto& sign = Put<SignTutorial2>("P_Sign_30_TutoTrigger2", -5);
        // The views point into config, and the reader works on the list, so both have to outlive
        // the reading.
        const std::vector<std::string_view> list = engine::Split(config, ",");
        InfoReader reader("", list);
        sign.Init(reader);
        EXPECT_EQ(reader.IsDamaged(), !isSound) << config;
        EXPECT_EQ(sign.infos.size(), steps) << config;
        EXPECT_EQ(sign.arrowRot.y, arrow) << config;
        if (isSound && steps) { EXPECT_EQ(sign.infos[0].message, "@tuto_turn"); }
    }
}

TEST_F(SignTest, ALessonHidesItsGroupUntilTheCarIsHurt) {
    auto& first = Put<SignTutorial2>("P_Sign_30_TutoTrigger2", -4);
    auto& second = Put<SignTutorial2>("P_Sign_30_TutoTrigger2", -9);
    first.group = second.group = 1;
    Start();
    DriveTo(-6);
    EXPECT_FALSE(Game::isPaused) << "without a panel nothing could go on";
    EXPECT_FALSE(second.Owner().IsActive());
    // Damage brings back the lessons that the first one hid in its group.
    car->OnEffect_Damage(1);
    EXPECT_TRUE(second.Owner().IsActive());
}

TEST_F(SignTest, TapsDoNothingWhereTheyAreBlocked) {
    auto& sign = Put<SignBlockAction>("P_Sign_31_BlockActionTrigger", -5);
    const std::vector<std::string_view> list{"BA", "", "0.5", "", "1", "1", "3"};
    InfoReader reader("", list);
    sign.Init(reader);
    Start();
    // Blocked at −3.6 and −6.2 and free at −7: this fits 3 blocks around the sign at −5, from −3.5
    // to −6.5.
    DriveTo(-3.6f);
    EXPECT_TRUE(car->blockTouch);
    DriveTo(-6.2f);
    EXPECT_TRUE(car->blockTouch);
    DriveTo(-7);
    EXPECT_FALSE(car->blockTouch);
}

// ---- appearance

TEST_F(SignTest, SparkleOnlyAtTheBestQuality) {
    SceneObject& object = world.Create("sign", track);
    SceneObject& sparks = world.Create("sparks", &object);
    sparks.Add<engine::ParticleSystem>();
    auto& sign = object.Add<SignBase>();
    // High comes between the two lower ones, so the particles have to go on and off again.
    for (float quality : {UserStorage::QUALITY_NORMAL, UserStorage::QUALITY_HIGH, UserStorage::QUALITY_VERY_LOW}) {
        sign.SetParticlesActive(quality);
        EXPECT_EQ(sparks.IsActive(), quality == UserStorage::QUALITY_HIGH);
    }
}
