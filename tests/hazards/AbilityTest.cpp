// How abilities are charged, and what they do to a driving car.
#include <sstream>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/text/Json.h"
#include "hazards/abilities/AbilityBase.h"
#include "hazards/abilities/AbilityManager.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "world/track/TrackManager.h"

using namespace pimlo;
using engine::JsonValue;
using engine::world;
using enum PimloEventType;

/// A driving car, which gets abilities from JSON records like those of the server.
struct AbilityTest : TestCar {
    AbilityTest() {
        Road({0, 0, 0}, 0, 60);
        Start();
        Frame();
    }
    // The record has to be valid JSON, as the parsed value is used without a check.
    void Add(const char* record) { car->mgrAbility->Create(*JsonValue::Parse(record)); }
};

// ---- recharge strategies

/// Plays a script of events: c3 = combo of three, f = end of the combo, e2 = energy changes to two, d5 and s5 = five seconds of driving and
/// of standing, x5 = cooldown of five seconds, u = use, + = full charge.
static void Happen(AbilityRechargeStrategy& strategy, ParamControl& param, const std::string& script) {
    // Each word is one letter and, where it needs one, a number right behind it.
    std::istringstream words(script);
    for (std::string word; words >> word;) {
        const float number = float(std::atof(word.c_str() + 1));
        const auto pass = [&](float moved) {
            Game::carMovedDistance = moved;
            // Time passes in steps of 0.1 s, so d2.1 makes 21 updates. The bound of 0.01 instead
            // of 0 keeps rounding errors from adding another step. Whether the car drives or
            // stands is told by the moved distance alone, 0.2 or 0.
            for (float left = number; left > 0.01f; left -= 0.1f) {
                world.Frame(0.1f);
                // The strategy belongs to no ability here, so the script has to update it after
                // each frame.
                strategy.Update();
            }
        };
        if (word[0] == 'c') G::DispatchEvent(EventCreator::ActionComboEvent({}, int(number)));
        if (word[0] == 'f') G::DispatchEvent(EventCreator::ActionComboFailEvent({}));
        if (word[0] == 'd') pass(0.2f);
        if (word[0] == 's') pass(0);
        if (word[0] == 'x') strategy.SetCooltime(number);
        if (word[0] == 'u') strategy.Use();
        if (word[0] == '+') strategy.SetFullCharge();
        if (word[0] != 'e') continue;
        // The energy is set before the event goes out, because strategies that hear it look at the
        // new amount.
        param.energy->Reset(int(number));
        G::DispatchEvent(EventCreator::BatteryChargeEvent(1));
    }
}

TEST_F(AbilityTest, StrategiesChargeByWhatHappens) {
    using enum TYPE_ABILITY_RECHARGE;
    // In "d2.1 x1 u d3.2" two seconds charge one use, which is spent. The cooldown takes 1 s of
    // the 3.2, and the other 2.2 s are enough for the next use; with d2 only 1 s would be left.
    // For heartUse, 3 energy gives one use at a price of 2, while 2 gives none, so the last one is
    // never spent.
    struct {
        TYPE_ABILITY_RECHARGE type;
        float param;
        // A combo that breaks does not reset comboCount: "c1 c2 f c1" has three combo events and
        // charges once. For comboMax the multiples matter: after the use, c8 and c9 charge
        // nothing, but c10 does. With heartRemain, "e2 e0" skips the 1 it looks for and stays
        // uncharged, while "e1 e0" keeps the charge it got at 1.
        const char* script;
        int uses;
    } const cases[]{
        {none, 5, "+ c5 d9", 0},
        {count, 2, "+", 3},
        {count, 2, "u u", 0},
        {time, 2, "s9", 0},
        {time, 2, "d1.5 s9", 0},
        {time, 2, "d2.1", 1},
        {time, 2, "d2.1 x1 u d2", 0},  // doesn't charge during the cooldown
        {time, 2, "d2.1 x1 u d3.2", 1},
        {time, 2, "+ s1", 0},
        {time, 2, "+ d0.1", 1},
        {comboCount, 3, "c1 c2", 0},
        {comboCount, 3, "c1 c2 f c1", 1},
        {comboCount, 0, "c1", 1},
        {comboMax, 5, "c4 c5", 1},
        {comboMax, 5, "c5 c6 c10", 1},
        {comboMax, 5, "c5 c7 u c8 c9", 0},
        {comboMax, 5, "c5 c7 u c8 c10", 1},
        {comboMax, 0, "c1", 1},
        {comboMax, 5, "x9 c5", 1},  // comboMax and heartUse charge even during a cooldown
        {heartUse, 2, "x9 e3", 1},
        {comboCount, 1, "x9 c5", 0},
        {heartRemain, 1, "x9 e1", 0},
        {comboFail, 3, "x9 c4 f", 0},
        {heartRemain, 1, "e2 e0", 0},
        {heartRemain, 1, "e1 e0", 1},
        {heartUse, 2, "e2", 0},
        {heartUse, 2, "e3", 1},
        {heartUse, 2, "e3 +", 2},
        {heartUse, 2, "e3 u", 0},
        {comboFail, 3, "c2 f", 0},
        {comboFail, 3, "c4 f", 1},
        {comboFail, 3, "c4 f u f", 0},
    };
    Game::isPaused = true;  // keeps the car from changing the values that the script sets
    for (const auto& [type, number, script, uses] : cases) {
        // A new strategy for each case, so that no charge or cooldown is left over from the script
        // before.
        auto strategy = AbilityRechargeStrategy::Create(type, number, *param);
        strategy->Init({});
        Happen(*strategy, *param, script);
        EXPECT_EQ(strategy->Total(), uses) << engine::EnumName(type) << " " << number << ": " << script;
    }
}

TEST_F(AbilityTest, AFreeUseCostsNoEnergy) {
    auto strategy = AbilityRechargeStrategy::Create(TYPE_ABILITY_RECHARGE::heartUse, 2, *param);
    strategy->Init({});
    Happen(*strategy, *param, "e5 + u");
    EXPECT_EQ(param->energy->remains, 5);
    // The full charge gives a use of its own, which is spent first. The next use pays the price of
    // 2 from the energy: 5 - 2 = 3.
    strategy->Use();
    EXPECT_EQ(param->energy->remains, 3);
}

// ---- abilities

TEST_F(AbilityTest, ChangesTheCarsValues) {
    // Names, numbers and numbers written as text mean the same. "magnet" and 1 name one value, so
    // both records add up: 0.2 + 0.3 = 0.5.
    Add(R"({"ut": "start", "t1": "changeParam", "t2": "magnet", "p1": 0.2})");
    Add(R"({"ut": 0, "t1": 1, "t2": 1, "p1": 0.3})");
    // The second parameter becomes the key of the map below, where 3.7 is cut to 3.
    Add(R"({"ut": "0", "t1": "1", "t2": "26", "p1": "0.5", "p2": "3.7"})");
    Add(R"({"ut": 1, "rt": 0, "t1": 1, "t2": "jumpCount", "p1": 1.9})");
    Add(R"({"ut": 0, "t1": 1, "t2": "randomItemResult", "p1": 4})");
    // A t2 of 99 names no value; such a record must leave the others as they are.
    Add(R"({"ut": 0, "t1": 1, "t2": 99, "p1": 4})");
    car->mgrAbility->ExecuteChangeParam();
    const CarSetting& setting = *param->setting;
    EXPECT_FLOAT_EQ(setting.colliderScaleIncr, 0.5f);
    EXPECT_EQ(setting.obstacleEffectScale, (std::map<int, float>{{3, 0.5f}}));
    EXPECT_EQ(setting.jumpCountMax, 3);
    EXPECT_EQ(setting.randomItemResult, TYPE_ITEM::magnet);
}

TEST_F(AbilityTest, RecordsThatLackSomethingAreLeftOut) {
    // Among the reasons are an unknown t1 of 9, a changeParam that does not say what to change, a
    // use of "soon" and an item called "cake". A record that fails gives no ability at all instead
    // of one with gaps.
    for (const char* record :
         {R"({})", R"({"ut": 0, "t1": 9, "p1": 1})", R"({"ut": 0, "t1": "changeParam", "p1": 1})", R"({"ut": 2, "t1": 4, "p1": 1})",
          R"({"ut": "soon", "t1": 4, "p1": 1})", R"({"ut": 1, "rt": "time", "t1": "instantItem", "t2": "cake", "p1": 1})"}) {
        EXPECT_FALSE(AbilityBase::Create(*JsonValue::Parse(record), *param)) << record;
    }
}

TEST_F(AbilityTest, FiresByItselfWheneverItIsCharged) {
    for (const char* use : {"auto", "7"}) {  // "7" is no valid kind of use
        Add((R"({"rt": "time", "rp": 1, "t1": "instantItem", "t2": "coin", "p1": 1, "ut": ")" + std::string(use) + "\"}").c_str());
    }
    // Charging takes 1 s, so 3.5 s give three coins. Two firing abilities would give six, so the
    // invalid one adds nothing.
    Drive(3.5f);
    EXPECT_EQ(Heard(COIN), 3);
    Game::carPaused = true;
    // Even with the 9 passed here for charging by time, three seconds with a waiting car bring no
    // coin.
    car->mgrAbility->Init(int(TYPE_ABILITY_RECHARGE::time), 9);
    Drive(3);
    EXPECT_EQ(Heard(COIN), 3) << "a car that waits at a sign does not charge";
    // Shared by all tests, so it has to be put back.
    Game::carPaused = false;
}

TEST_F(AbilityTest, GoesWithTheSkillButtonChargedOrNot) {
    const struct {
        const char* p2;
        int batteries;
    } cases[]{{"1", 0}, {"5", 2}, {"9", 3}};
    for (const auto& [p2, batteries] : cases) {
        // A new manager drops the ability of the case before, which would otherwise react to the
        // button as well.
        car->mgrAbility = std::make_unique<AbilityManager>(*car);
        // The ability itself has an rp of 0, so its one use comes from the 1 given here. That is
        // why it is available before the button is pressed and no longer afterwards.
        car->mgrAbility->Init(int(TYPE_ABILITY_RECHARGE::count), 1);
        Add((std::string(R"({"ut": "click", "rt": "count", "rp": 0, "t1": "instantItem", "t2": "battery", "p1": 1, "p2": )") + p2 + "}")
                .c_str());
        // Earlier cases have been counted too, so only the difference tells what this use did.
        const int before = Heard(BATTERY);
        EXPECT_TRUE(car->mgrAbility->ActiveAbility()->Available());
        car->UseAbility();
        EXPECT_TRUE(param->fever->active);
        EXPECT_FALSE(car->mgrAbility->ActiveAbility()->Available());
        EXPECT_EQ(Heard(BATTERY) - before, batteries);
    }
}

TEST_F(AbilityTest, TurnsArePerfectUntilTheLastOfSuchAbilitiesEnds) {
    param->setting->actionPerfectProb = 0.25f;
    Add(R"({"ut": "click", "rt": "count", "rp": 9, "t1": "actionPerfect", "p1": 1, "p2": 1})");
    Add(R"({"ut": "click", "rt": "count", "rp": 9, "t1": "actionPerfect", "p1": 1, "p2": 2})");
    car->UseAbility();
    Drive(0.5f);
    // The second use begins while the value is already 1. Were that taken as the value to return
    // to, 0.25 would be lost. The check 1.2 s after this use still finds 1, and the one at 2.2 s
    // comes after the longer p2 of 2 has run out.
    car->UseAbility();
    Drive(1.2f);
    EXPECT_EQ(param->setting->actionPerfectProb, 1);
    Drive(1);
    EXPECT_EQ(param->setting->actionPerfectProb, 0.25f);

    car->UseAbility();
    // Cancelling has to bring the old value back as well, here within one frame instead of after
    // the full time.
    car->mgrAbility->CancelActive();
    Frame();
    EXPECT_EQ(param->setting->actionPerfectProb, 0.25f);
}

TEST_F(AbilityTest, AShieldChargesAgainOnlyWhenItHasGone) {
    Add(R"({"ut": "auto", "rt": "time", "rp": 1, "t1": "instantItem", "t2": "shield", "p1": 1})");
    // Time enough for three charges, but the first shield is still there and holds the next one
    // back. Once it is destroyed, charging takes its 1 s, which fits into the 1.2 s below.
    Drive(3.5f);
    EXPECT_EQ(Heard(FIELD_ITEM), 1);
    car->DestroyShield();
    Drive(1.2f);
    EXPECT_EQ(Heard(FIELD_ITEM), 2);
}

TEST_F(AbilityTest, TurnsObstaclesNearbyIntoCoins) {
    engine::Ref<SceneObject> near, far;
    // The reach of the ability is 8, so the cone 5 units ahead is turned into coins and the one at
    // 15 stays.
    for (auto [object, z] : {std::pair{&near, -5.f}, {&far, -15.f}}) {
        *object = ResourceAssetService::CreateGameObject(track, "GameKit/Obstacle/PO_T1_001_Cone");
        (*object)->SetPosition({0, 0, z});
    }
    // Comes after both cones are on the track, so that the manager can take them in.
    game->mgrTrack->Init(*track);
    Add(R"({"ut": "click", "rt": "count", "rp": 1, "t1": "convertObsToItem", "t2": "coin", "p1": 8})");
    car->UseAbility();
    EXPECT_FALSE(near->IsActive());
    EXPECT_TRUE(far->IsActive());
    // The coins have to lie in the way of the car: driving on must pick up at least one.
    ASSERT_TRUE(DriveUntil([&] { return Heard(COIN) > 0; }));
    EXPECT_EQ(param->energy->remains, 6);
}
