// The arithmetic of a car: its values, speeds, jumps, slopes and states.
#include <cmath>
#include "core/Game.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Json.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/AlignParam.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/SlopeParam.h"
#include "modes/motion/moves/TurnParam.h"
#include "modes/motion/states/ComboParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ReviveParam.h"
#include "modes/motion/states/StatusParam.h"
#include "net/records/runs/DFieldItem.h"
#include "net/records/runs/DScore.h"
#include "net/records/runs/FinalGameScore.h"

using namespace pimlo;
using engine::JsonValue;
using engine::Vec3;
using enum PimloEventType;

// Each test parks a car, then writes the fields of its parameter object directly and reads back
// the results, so a case can begin from an exact speed, count or energy without driving there.
struct CarMotion : TestCar {
    /// A car that has not driven yet.
    void Park() {
        Road({0, 0, 0}, 0, 30);
        Start();
    }
    // Has to come before Park, since the car picks the values up while Start builds it. The text
    // must be valid JSON, because the result of Parse is dereferenced unchecked. The fixture's
    // constructor sets Game::carInfo back to null for the next test.
    static void ServerSays(const char* car) { Game::carInfo = std::make_shared<JsonValue>(*JsonValue::Parse(car)); }
};

TEST_F(CarMotion, TextOfItsValuesReadsBack) {
    Park();
    EXPECT_EQ(param->ToString(), "9.8|0.91|6|2.3|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1.06,1.08,1.12,1.19|");
    EXPECT_EQ(param->ToSyncParam(), "2.07,2.07,0,0,2,1.5,0|0,0,0");

    ParamControl ghost(*car);
    // InitGhost expects one field before and two after those that ToString prints: here the
    // leading 1, an empty one and the 12.5. None of them shows up in the text read back.
    ghost.InitGhost("1|9|0.8|4|2.2|1.4|1,1,1,1,2|3.5|6|0.3,0.1,0|1.5|3|1,1,1,1||12.5");
    EXPECT_EQ(ghost.ToString(), "9|0.8|4|2.2|1.4|1,1,1,1,2|3.5|6|0.3,0.1,0|1.5|3|1,1,1,1|");
    // The ghost still held the values of the text before. That it now prints the same as the
    // parked car shows that a short text also drops those earlier values.
    ghost.InitGhost("1|9|broken");
    EXPECT_EQ(ghost.ToString(), param->ToString()) << "too short a text says nothing";

    // Only the recorded car gets this increase. The ghost can learn of it through the text alone,
    // so equal fever speeds prove that ToString carries it. The "1|" supplies the leading field
    // that ToString leaves out.
    param->setting->feverSpeedScaleIncr = 0.5f;
    ghost.InitGhost("1|" + param->ToString());
    param->fever->Use();
    ghost.fever->Toggle(true);
    EXPECT_FLOAT_EQ(ghost.fever->speedMax, param->fever->speedMax) << "a ghost's rocket is as fast as the recorded one";
}

TEST_F(CarMotion, TheServerSetsItsValues) {
    // Numbers may come as text, as "60" and "4" do here. The speed 60 and the acceleration 30 are
    // both divided by 30, giving 2 and 1, while feverSpd stays 4 as sent.
    ServerSays(R"({"spd": "60", "acc": 30, "gear": [1, 2, 3, 4, 5], "penalty": [0.5], "feverSpd": "4", "ab1": 7, "sab2": "x"})");
    // Two entries of the same kind: the 7 seconds of the first are kept and the 9 are passed over.
    // There is no entry for giant, which therefore keeps its standard 4.
    Game::fieldItems = {std::make_shared<DFieldItem>(DFieldItem{TYPE_ITEM::magnet, 1, 7}),
                        std::make_shared<DFieldItem>(DFieldItem{TYPE_ITEM::magnet, 1, 9})};
    Park();
    const CarSetting& setting = *param->setting;
    EXPECT_FLOAT_EQ(setting.speedMax, 2);
    EXPECT_FLOAT_EQ(setting.acc, 1);
    EXPECT_FLOAT_EQ(setting.gearAccList[4], 5);
    EXPECT_FLOAT_EQ(setting.actionPenaltySpeed[0], 0.25f) << "a list that is too short is none";
    EXPECT_FLOAT_EQ(setting.feverSpeedMax, 4);
    EXPECT_FLOAT_EQ(setting.itemTime.at(int(TYPE_ITEM::magnet)), 7) << "the first of a kind counts";
    EXPECT_FLOAT_EQ(setting.itemTime.at(int(TYPE_ITEM::giant)), 4);
}

TEST_F(CarMotion, AbilitiesAndBoostersAreCountedInOnce) {
    struct {
        int booster, energyMax, energy;
    } const cases[]{{0, 9, 9}, {3, 12, 12}};
    // The expected values follow from the standard ones: a top speed of 2.3 × 1.1 is 2.53, and a
    // penalty of 0.25 × 0.8 is 0.2. The two cases differ by exactly the booster's 3 energy, both
    // in the maximum and in what the car has left.
    for (auto [booster, energyMax, energy] : cases) {
        // Each case gets a car of its own. Start points param at the new car, so the setting must
        // be fetched again after it.
        Park();
        CarSetting& setting = *param->setting;
        Game::useBooster1 = Game::useBooster3 = true;
        setting.speedMaxIncr = 0.1f;
        setting.incrStartEnergyAmount = 1;
        setting.boosterEnergyIncr = booster;
        setting.actionPenaltySpeedScale = -0.2f;
        setting.reviveProb = 1;
        setting.CalcSkillEffect(*param);
        EXPECT_FLOAT_EQ(setting.speedMax, 2.53f);
        EXPECT_FLOAT_EQ(setting.actionPenaltySpeed[0], 0.2f);
        EXPECT_EQ(setting.energyMax, energyMax);
        EXPECT_EQ(param->energy->remains, energy);
        EXPECT_EQ(setting.comboCancelIgnoreCount, 1);
        EXPECT_EQ(setting.reviveCountMax, 1);
        // The fixture resets these flags once per test, not per case, so they are switched off
        // here before the next car is built.
        Game::useBooster1 = Game::useBooster3 = false;
    }
}

TEST_F(CarMotion, ObstaclesAreKnownByGroupBeforeType) {
    Park();
    CarSetting& setting = *param->setting;
    setting.obstacleIgnoreProb = 1;
    EXPECT_TRUE(setting.IsPossibleIgnoreObstacle(3, 40));
    EXPECT_FALSE(setting.IsCrashableObstacle(3, 40));
    EXPECT_EQ(setting.GetObstacleEffectScale(3, 40), 1);
    // Both entries fit an obstacle (3, 40), and the one for 3 wins: 1 + 0.5 is 1.5. For (4, 40)
    // there is no entry for 4, so the one for 40 applies: 1 - 0.5 is 0.5.
    setting.obstacleEffectScale = {{3, 0.5f}, {40, -0.5f}};
    // A chance of 0 is an entry like any other. It hides the certain crash listed under 40 instead
    // of falling through to it.
    setting.obstacleCrashProb = {{3, 0}, {40, 1}};
    EXPECT_FLOAT_EQ(setting.GetObstacleEffectScale(3, 40), 1.5f);
    EXPECT_FLOAT_EQ(setting.GetObstacleEffectScale(4, 40), 0.5f);
    EXPECT_FALSE(setting.IsCrashableObstacle(3, 40));
    EXPECT_TRUE(setting.IsCrashableObstacle(4, 40));
}

TEST_F(CarMotion, SpeedHasGearsLimitsAndFloors) {
    Park();
    MoveParam& move = *param->move;
    // High enough that the speeds up to 8 below are not cut down before the gear is chosen.
    param->setting->speedMax = 9;
    // The gear is the whole part of the speed, so 2.9 is still gear 2. It stops at 4, the last
    // index of the five gear values, even at speed 8.
    for (auto [speed, gear] : {std::pair{0.5f, 0}, {1.f, 1}, {2.9f, 2}, {3.f, 3}, {4.f, 4}, {8.f, 4}}) {
        move.Reset(0, speed);
        EXPECT_EQ(move.gearIdx, gear) << speed;
    }
    param->setting->speedMax = 2;
    // The minimum stops a loss but never lifts a car that is already below it. 1.2 - 0.5 would be
    // 0.7 and stops at 1, whereas 0.9 stays 0.9 instead of rising to 1. A gain may end below the
    // minimum, as 0.5 + 0.2 does, and 1.9 + 5 is cut to the top speed of 2.
    struct {
        float speed, change, min, expected;
    } const cases[]{{1.2f, -0.5f, 1, 1}, {0.9f, -0.5f, 1, 0.9f}, {1.2f, -0.1f, 1, 1.1f}, {0.5f, 0.2f, 1, 0.7f}, {1.9f, 5, 1, 2}};
    for (auto [speed, change, min, expected] : cases) {
        move.speed = speed;
        move.IncrSpeed(change, min);
        EXPECT_FLOAT_EQ(move.speed, expected) << speed << " changed by " << change;
    }
    // Taking away all of the speed leaves the car at its lowest speed, not at a standstill.
    move.IncrSpeedPercent(-1);
    EXPECT_FLOAT_EQ(move.speed, param->setting->speedMin);

    // The bonus does not grow evenly with the combo: 8 give 0.6 rather than 0.8, and 60 give no
    // more than 50 do.
    for (auto [combo, bonus] : {std::pair{0, 0.f}, {1, 0.1f}, {8, 0.6f}, {50, 1.6f}, {60, 1.6f}}) {
        param->combo->count = combo;
        EXPECT_FLOAT_EQ(move.SpeedMax(), 2 + bonus) << combo;
    }
    // The combo is still 60 from the loop, so its bonus is 1.6 × 1.5 = 2.4. The fever's speed of 3
    // takes the place of the car's own 2, which makes 5.4 in all.
    param->setting->comboSpeedScale = 0.5f;
    param->fever->Use(1, 3);
    EXPECT_FLOAT_EQ(move.SpeedMax(), 3 + 2.4f);
    EXPECT_EQ(move.SpeedPercent(), engine::Clamp01(move.speed / 2)) << "its own top speed counts only";
    // A count of -1 is what a failed combo leaves behind. The fever's speed of 0 would hold the
    // car still if the lowest speed did not apply as well.
    param->combo->count = -1;
    param->fever->Use(1, 0);
    Frame();
    EXPECT_EQ(move.speed, param->setting->speedMin) << "a fever without speed is slow, and nothing worse";
}

TEST_F(CarMotion, LanesLieAroundWholeNumbers) {
    Park();
    CarBounds bounds;
    bounds.halfWidth = 0.3f;
    // Halves go to the even lane: 2.5 belongs to lane 2 and 3.5 to lane 4. A lane reaches 0.5 to
    // each side, and a half width of 0.3 leaves the car's centre 0.2 of that, so in lane 2 it may
    // move from 1.8 to 2.2.
    for (auto [at, lane] : {std::pair{2.5f, 2.f}, {3.5f, 4.f}, {-0.6f, -1.f}}) {
        param->move->SetDirIdx(1, {0, 0, at}, bounds);
        EXPECT_FLOAT_EQ(param->move->positionLimitZ[0], lane - 0.2f);
        EXPECT_FLOAT_EQ(param->move->positionLimitZ[1], lane + 0.2f);
    }
}

TEST_F(CarMotion, AccelerationFollowsGroundFeverAndWeather) {
    Park();
    MoveParam& move = *param->move;
    // Gives the acceleration per second, measured over one frame of a sixtieth. CheckGear is
    // needed because writing the speed directly does not change the gear, and every measurement
    // must begin from the same one.
    auto gain = [&] {
        move.speed = 1;
        move.CheckGear();
        const float before = move.speed;
        Frame();
        return (move.speed - before) * 60;
    };
    // 1.5 × 0.91 is 1.365, both being values in the standard text of the first test. Holding
    // doubles it to 2.73.
    EXPECT_NEAR(gain(), 1.365f, 1e-3f);
    param->isHold = true;
    EXPECT_NEAR(gain(), 2.73f, 1e-3f);
    param->isHold = false;
    param->fever->Use(9, 3);
    EXPECT_NEAR(gain(), 4.55f, 1e-3f);
    param->fever->Reset();

    // Rain and snow act together here. 1.35 is 1.5 less a tenth, and 2.185 is 2.3 less a
    // twentieth. Removing the rain alone brings back both values in full, although the snow has
    // not been removed.
    EffectEnvironment rain(*param, TYPE_WEATHER::rain), snow(*param, TYPE_WEATHER::snow);
    rain.ApplyWeatherEffect();
    snow.ApplyWeatherEffect();
    EXPECT_FLOAT_EQ(param->setting->acc, 1.35f);
    EXPECT_FLOAT_EQ(param->setting->speedMax, 2.185f);
    rain.RemoveWeatherEffect();
    EXPECT_FLOAT_EQ(param->setting->acc, 1.5f);
    EXPECT_FLOAT_EQ(param->setting->speedMax, 2.3f);
    param->setting->weatherIgnore[TYPE_WEATHER::rain] = true;
    rain.ApplyWeatherEffect();
    EXPECT_FLOAT_EQ(param->setting->acc, 1.5f);
}

TEST_F(CarMotion, PushesOfObstaclesAddUp) {
    Park();
    EffectEnvironment& effect = *param->effect;
    // The first argument names the source. Two pushes from the same source add up instead of
    // replacing each other, and clamped and free pushes are summed apart.
    effect.AddPushOffset(1, {1, 0, 0}, true);
    effect.AddPushOffset(2, {0, 0, 2}, true);
    effect.AddPushOffset(1, {1, 0, 0}, true);
    effect.AddPushOffset(2, {7, 0, 0}, false);
    EXPECT_EQ(effect.pushClampOffset, Vec3(2, 0, 2));
    // Takes back both pushes of source 1 at once. The pushes of source 2 stay, the clamped and the
    // free one alike.
    effect.ClearPushOffset(1);
    EXPECT_EQ(effect.pushClampOffset, Vec3(0, 0, 2));
    EXPECT_EQ(effect.pushOffset, Vec3(7, 0, 0));
    EXPECT_FLOAT_EQ(param->CalcVelocity(false, true).x, 0) << "only a clamped push moves it";
    EXPECT_FLOAT_EQ(param->CalcVelocity(false, true).z, 2 - param->move->speedFinal);
}

TEST_F(CarMotion, JumpsGoFurtherWithSpeedButNeverTooFar) {
    Park();
    // Up to 1.7 and from 2.5 on the jump is not slowed down, but it never exceeds 2.5. In between,
    // the speed is divided by a number that shrinks as the car gets faster: 1.4375 at 1.8 and
    // 1.125 at 2.3. So a car at 1.8 jumps with about 1.25, less than one at 1.7.
    for (auto [speed, forward] :
         {std::pair{1.f, 1.f}, {1.7f, 1.7f}, {1.8f, 1.8f / 1.4375f}, {2.3f, 2.3f / 1.125f}, {2.5f, 2.5f}, {4.f, 2.5f}}) {
        param->move->speed = speed;
        param->jump->Reset();
        param->jump->InitAction_Single(true);
        EXPECT_FLOAT_EQ(param->jump->forwardSpeed, forward) << speed;
    }
    param->move->speed = 2.3f;
    param->jump->Reset();
    param->jump->InitAction_Single(true);
    // The first number is the forward speed from the loop above, 2.3 / 1.125.
    EXPECT_EQ(param->jump->ToSyncParam(), "2.044444,5.18,5.18");
    param->jump->Reset();
    param->setting->jumpDownSpeedScale = 0.1f;
    param->jump->InitAction_Multi();  // from the ground, this counts as two jumps
    EXPECT_EQ(param->jump->count, 2);
    EXPECT_FLOAT_EQ(param->jump->downSpeed, 5.6f);
    param->jump->InitAction_Multi();
    // The second multiple jump falls a tenth faster than the first: 5.6 × 1.1 is 6.16.
    EXPECT_FLOAT_EQ(param->jump->downSpeed, 6.16f);
    param->jump->InitAction_Custom(0, 0);
    param->jump->ApplyRotation(car->Owner());
    EXPECT_EQ(car->Owner().Euler().x, 0) << "no reference, no tilt";
}

TEST_F(CarMotion, TurnsAreQuickerAtSpeed) {
    Park();
    // A simple turn takes from 0.5 seconds at no speed down to 0.1 at top speed. An amount of 2
    // takes longer: 0.45 seconds at half speed, against the 0.3 midway between those two.
    for (auto [percent, amount, seconds] : {std::tuple{1.f, 1, 0.1f}, {0.f, 1, 0.5f}, {0.5f, 2, 0.45f}}) {
        param->turn->InitAction(Vec3(0), 90, percent, amount);
        EXPECT_FLOAT_EQ(param->turn->Duration(), seconds);
    }
}

TEST_F(CarMotion, EnergyTellsWhatHasReallyChanged) {
    // Set before Park, because the car takes its maximum energy from here.
    Game::heart = 18;
    Park();
    EnergyParam& energy = *param->energy;
    // Incr returns what was really added or taken: 16 + 5 stops at 18, which is a change of 2, and
    // 3 - 5 stops at 0, which is -3. ENERGY_ONE_REMAIN is heard when 2 are left, whether the
    // energy rose or fell to that. ENERGY_EMPTY is heard again when a car that has none loses
    // more.
    struct {
        int from, change, real, ones, empties;
    } const cases[]{{16, 5, 2, 0, 0}, {3, -5, -3, 0, 1}, {1, 1, 1, 1, 0}, {3, -1, -1, 1, 0}, {0, -2, 0, 0, 1}};
    for (auto [from, change, real, ones, empties] : cases) {
        energy.remains = from;
        // Heard counts from the beginning of the test, so each case looks at the difference.
        const int one = Heard(ENERGY_ONE_REMAIN), empty = Heard(ENERGY_EMPTY);
        EXPECT_EQ(energy.Incr(change), real);
        EXPECT_EQ(Heard(ENERGY_ONE_REMAIN) - one, ones);
        EXPECT_EQ(Heard(ENERGY_EMPTY) - empty, empties);
        EXPECT_EQ(Game::carEnergy, from + real);
    }
    // Two energy make a heart, rounded down, so 5 are 2 hearts. More than three are never told,
    // not even for 18.
    for (auto [remains, hearts] : {std::pair{5, 2}, {6, 3}, {18, 3}}) {
        energy.remains = remains;
        EXPECT_EQ(param->GetRemainHeartNum(), hearts);
    }
}

TEST_F(CarMotion, FeverLastsAsLongAsItsScaleSays) {
    Park();
    param->setting->feverTimeScaleIncr = 0.2f;
    param->setting->boosterFeverDuration = 6;
    // 6 seconds and a fifth more are 7.2. A duration that is passed in is stretched as well: 1
    // becomes 1.2.
    EXPECT_FLOAT_EQ(param->fever->Use(), 7.2f) << "the booster's";
    EXPECT_FLOAT_EQ(param->fever->Use(1, 3), 1.2f) << "each begins anew";
    param->fever->Reset();
    // The booster's six seconds are used up by now, so this fever lasts only 3. The 1.5 seconds
    // driven next are half of it, and the following 1.6 go just past its end.
    EXPECT_FLOAT_EQ(param->fever->Use(), 3);
    Drive(1.5f);
    EXPECT_NEAR(param->fever->Percent(), 0.5f, 0.01f);
    Drive(1.6f);
    EXPECT_FALSE(param->fever->active);
    // Every call of Use tells of a start. Only two ends are heard for the three fevers, so one of
    // them gave way without an end of its own.
    EXPECT_EQ(Heard(FEVER_START), 3);
    EXPECT_EQ(Heard(FEVER_END), 2);
    EXPECT_TRUE(param->status->IsMomentaryShield()) << "a second of peace";
}

TEST_F(CarMotion, CombosGrowWithGreatTurnsAndForgive) {
    Park();
    ComboParam& combo = *param->combo;
    // The first great turn gives a count of 0, not 1, and a turn that is not the first leaves the
    // count alone. The miss with result 0 is forgiven once and even counts, from 2 to 3. With
    // nothing left to forgive, result 1 breaks the combo and sets it to -1.
    struct {
        int result;
        bool isFirst;
        int count;
    } const cases[]{{2, true, 0}, {2, true, 1}, {2, false, 1}, {2, true, 2}, {0, true, 3}, {1, true, -1}};
    param->setting->comboCancelIgnoreCount = 1;
    for (auto [result, isFirst, count] : cases) {
        combo.CalcCombo(result, isFirst);
        EXPECT_EQ(combo.count, count);
    }
    EXPECT_EQ(Heard(COMBO_FAIL), 1);
    // The turns above used up the one pardon. With a new one the first damage leaves the 4 as they
    // are, and the second breaks the combo.
    param->setting->comboCancelIgnoreCount = 1;
    combo.count = 4;
    car->OnEffect_Damage(1);
    EXPECT_EQ(combo.count, 4);
    car->OnEffect_Damage(1);
    EXPECT_EQ(combo.count, -1);
}

TEST_F(CarMotion, SlidesAcrossTheLaneAndNoFurther) {
    Park();
    param->ProcAlign({2, 0, 0}, {2.3f, 0, 0}, 1, 0.4f, 0.5f);
    // The target of 2.3 is cut to the edge of the lane, 0.2 from its middle.
    EXPECT_FLOAT_EQ(param->align->to, 2.2f);
    car->Owner().SetPosition({2, 0, 0});
    Game::timeScale = 15;  // the next frame takes a quarter of a second
    Frame();
    // Half of the half second has passed, but the slide is quick at first: 0.2 × sin(45°) is
    // 0.141. The second frame completes it exactly.
    EXPECT_NEAR(car->Position().x, 2.141f, 1e-3f);
    Frame();
    EXPECT_FLOAT_EQ(car->Position().x, 2.2f);
    EXPECT_FALSE(param->align->active);

    // A second slide is begun and the direction changed before its next step. CalcAlign is then
    // called directly and must no longer shift the car.
    param->ProcAlign(car->Position(), {2, 0, 0}, 0, 0.4f, 0.5f);
    param->move->SetDirIdx(1, car->Position(), car->bodyBounds);
    const float lane = car->Position().z;
    param->CalcAlign(car->Owner());
    EXPECT_EQ(car->Position().z, lane) << "a turn ends it";
}

TEST_F(CarMotion, FinalScoreCountsHeartsTurnsAndTheCarItself) {
    Park();
    for (auto [type, points] : {std::pair{TYPE_SCORE::heart, 200}, {TYPE_SCORE::turnFinal, 20}}) {
        Game::scores[type] = std::make_shared<DScore>(DScore{type, points});
    }
    auto score = param->CalcFinalScore(1000, 50, 3);
    // Three hearts at 200 points are 600. The bonus of 110 is the 50 passed in plus three turns at
    // 20.
    EXPECT_EQ(score->heartScore, 600);
    EXPECT_EQ(score->bonusScore, 110);
    param->setting->finalScoreScaleIncr = 0.5f;
    param->setting->energyScoreIncr = 10;
    score = param->CalcFinalScore(1000, 50, 3);
    EXPECT_EQ(score->heartScore, 630);
    // Each heart now brings 210, so the sum is 1000 + 630 + 110 = 1740, and half as much again
    // makes 2610.
    EXPECT_EQ(score->Score(), 2610);
    Game::scores.clear();
    // The increase is part of the bonus. The hearts keep only their extra 10 each, which leaves 50
    // + (1000 + 30 + 50) / 2 = 590.
    EXPECT_EQ(param->CalcFinalScore(1000, 50, 3)->bonusScore, 590) << "without a table turns count nothing";
}

TEST_F(CarMotion, RevivePointAsText) {
    Park();
    param->move->speed = 1.84f;
    // The speed is not passed in but taken from the car at this moment. It stands between the
    // rotation and the last argument in the text.
    param->SetReviveData({1, 0, 2}, engine::noRotation, 3);
    EXPECT_EQ(param->revive->ToString(), "1,0,2|0,0,0|1.84|3");
}
