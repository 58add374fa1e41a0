// What is counted and recorded during a run: score, coins, missions, the log for the server, and the record for other racers.
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "engine/scene/World.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/counting/LapManager.h"
#include "modes/counting/MissionManager.h"
#include "modes/counting/PerfectClearChecker.h"
#include "modes/counting/ScoreManager.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureStage.h"
#include "net/records/runs/DScore.h"

using namespace pimlo;
using engine::Vec3;

/// A car in a run, with a table of scores like that of the server.
struct Counting : TestCar {
    // The table has no row for turn2 on purpose, so that a test can see what a missing row is
    // worth. It is filled before the run starts.
    Counting() {
        using enum TYPE_SCORE;
        for (auto [type, points] : std::initializer_list<std::pair<TYPE_SCORE, int>>{
                 {turn1, 10}, {turn3, 30}, {combo, 10}, {comboLimit, 40}, {itemScore1, 1}, {itemScore2, 5}, {heart, 100}}) {
            Game::scores[type] = std::make_shared<DScore>(DScore{type, points});
        }
        Road({0, 0, 0}, 0, 5);
        Start();
    }
    /// Returns by how much an action raises the score.
    template <class F>
    int Gain(F act) {
        // Events must take effect before act returns, as the score is read again at once without a
        // frame in between.
        const int before = score->Score();
        act();
        return score->Score() - before;
    }
    static void Turn(ACTION_RESULT result, int accuracy) {
        G::DispatchEvent(EventCreator::ActionTurnEvent(Vec3(0), int(result), accuracy, false));
    }
    static void Combo(int count) { G::DispatchEvent(EventCreator::ActionComboEvent(Vec3(0), count)); }
    static void Coin(TYPE_ITEM type) { G::DispatchEvent(EventCreator::HitCoinEvent(Vec3(0), type)); }
    static void Battery(TYPE_ITEM type) { G::DispatchEvent(EventCreator::HitBatteryEvent(Vec3(0), type)); }

    // Not owned. It is set before the constructor's body runs, so the base class must already have
    // made the managers.
    ScoreManager* score = game->mgrScore.get();
};

TEST_F(Counting, PointsComeFromTheServersTable) {
    // The row gives 30 and the accuracy of 7 is added to it.
    EXPECT_EQ(Gain([] { Turn(ACTION_RESULT::great, 7); }), 37);
    EXPECT_EQ(Gain([] { Turn(ACTION_RESULT::good, 0); }), 0) << "the table lacks it";
    // Each step of a combo is worth 10, so three give 30, while five would give 50 and are cut to
    // the limit of 40.
    EXPECT_EQ(Gain([] { Combo(3); }), 30);
    EXPECT_EQ(Gain([] { Combo(5); }), 40) << "there is a limit";
    EXPECT_EQ(Gain([] { Combo(0); }), 0);
    // Checks two values in one number: the combo is back at 0 and the highest was 5, so 0 * 10 +
    // 5.
    EXPECT_EQ(score->Combo() * 10 + score->ComboMax(), 5);
    score->doubleScore = true;
    // Only the 30 of the turn is doubled: 2 * 30 + 7 = 67.
    EXPECT_EQ(Gain([] { Turn(ACTION_RESULT::great, 7); }), 67) << "the exact tap is not doubled";
    score->doubleScore = false;
    score->IncrScore(20, false);
    // The score is 194 here, so it isn't the floor at zero that stops the deduction. Only the 20
    // granted by IncrScore can be taken back, not what was earned by turns and combos.
    EXPECT_EQ(Gain([this] { score->IncrScore(-50, false); }), -20) << "no more than was given";
}

TEST_F(Counting, CoinsArePointsTooAndSomeCarsFindMore) {
    param->setting->coinGetScale = 0.25f;
    EXPECT_EQ(Gain([] { Coin(TYPE_ITEM::coinBig); }), 5);
    // A big coin is 10 coins, and a quarter more makes 12.5, shown as 12. The fraction must be
    // kept: two coins of 1.25 then bring 15, whereas rounding each find down would end at 14.
    EXPECT_EQ(score->Coin(), 12);
    Coin(TYPE_ITEM::coin);
    Coin(TYPE_ITEM::coin);
    EXPECT_EQ(score->Coin(), 15);
}

TEST_F(Counting, EnergyThatDoesNotFitBecomesPoints) {
    struct Case {
        int remains;
        TYPE_ITEM type;
        int after, points;
    };
    for (const auto& [remains, type, after, points] : {Case{5, TYPE_ITEM::batteryBig, 6, 100}, Case{2, TYPE_ITEM::batteryBig, 6, 0},
                                                       Case{6, TYPE_ITEM::battery, 6, 100}, Case{3, TYPE_ITEM::battery, 5, 0}}) {
        // The tank holds 6, a big battery gives 4 and a small one 2. From 2, a big one fits
        // exactly and earns nothing; from 5 it overflows and earns the 100 points of the heart
        // row. The points are the same however much is left over.
        param->energy->Reset(remains);
        EXPECT_EQ(Gain([type] { Battery(type); }), points) << remains;
        EXPECT_EQ(param->energy->remains, after);
    }
}

TEST_F(Counting, MissionsHearOfTheRun) {
    using Kind = TYPE_ADVENTURE_MISSION;
    struct Case {
        Kind type;
        bool atLeast;
        int limit;
        const char* result;
    };
    // The run below yields 13 coins (1 + 1 + 10 + 1), a highest combo of 7, one fever and a time
    // of 60. Limits are inclusive both ways, so 60 passes "at most 60" and 59 fails. Nothing
    // reports remaining hearts, so that mission stays at 0 and fails.
    for (const auto& [type, atLeast, limit, result] :
         {Case{Kind::coinItem, true, 13, "1"}, Case{Kind::coinItem, true, 14, "0"}, Case{Kind::comboMax, true, 7, "1"},
          Case{Kind::comboMax, true, 8, "0"}, Case{Kind::feverUse, true, 1, "1"}, Case{Kind::feverUse, false, 0, "0"},
          Case{Kind::timeTotal, false, 60, "1"}, Case{Kind::timeTotal, false, 59, "0"}, Case{Kind::heartRemain, true, 1, "0"}}) {
        DAdventureMission mission;
        mission.type = type;
        mission.isGT = atLeast;
        mission.limit = limit;
        // A new manager for each case, so that counts start at zero and aren't carried over.
        MissionManager missions(*game);
        missions.Init(&mission);
        mission = {};  // the reply to the run's report replaces the stage's mission
        for (TYPE_ITEM coin : {TYPE_ITEM::coin, TYPE_ITEM::coin, TYPE_ITEM::coinBig, TYPE_ITEM::coin}) Coin(coin);
        for (int combo : {3, 7, 2}) Combo(combo);
        G::DispatchEvent(EventCreator::FeverStartEvent(Vec3(0), 1));
        missions.TrackMissionScore(Kind::timeTotal, METHOD_MISSION_SCORE::reset, 60);
        EXPECT_EQ(missions.Result(), result) << missions.GetMissionTracker(1)->ToString();
        // Without a mission there is no result to report, and the run counts as successful.
        missions.Init();
        EXPECT_TRUE(missions.Result().empty() && missions.IsMissionSuccess());
    }
    DAdventureMission unknown;
    // A type that the program doesn't know must not crash or block a stage: it stays at 0, which
    // satisfies the default limit of 0.
    unknown.type = Kind(77);
    MissionManager missions(*game);
    missions.Init(&unknown);
    EXPECT_EQ(missions.GetMissionTracker(1)->ToString(), "[Mission] unknown = 0 >= 0 = O");
}

TEST_F(Counting, APerfectRunHasGreatTurnsOnlyAndLosesNothing) {
    auto& first = game->Owner().Add<PerfectClearChecker>();
    Turn(ACTION_RESULT::great, 0);
    EXPECT_TRUE(first.IsPerfectClear());
    Turn(ACTION_RESULT::good, 0);
    EXPECT_FALSE(first.IsPerfectClear());
    // The first checker has already failed, so a second one is added that knows nothing of the
    // good turn. Only the damage can spoil it.
    auto& second = game->Owner().Add<PerfectClearChecker>();
    G::DispatchEvent(EventCreator::BatteryDamageEvent(1));
    EXPECT_FALSE(second.IsPerfectClear());
}

TEST_F(Counting, TheLogTellsEveryEventAndHowOftenEachCame) {
    G::ME = std::make_shared<DUserMe>();
    G::ME->uid = "u1";
    Game::gameMode = TYPE_GAME_MODE::adventure;
    ActionLogger log;
    // The parts are separated by "[+]". The third is 1 for a cleared run, and the last two are the
    // sequence of events and the tally. Without events both consist of the head alone.
    EXPECT_EQ(log.Save(true, "7"), "11[+]7[+]1[+]11|7|1|u1|0|0[+]11|7|1|u1|0|0");
    for (auto result : {ACTION_RESULT::great, ACTION_RESULT::bad, ACTION_RESULT::great}) log.AddActionTurn(Vec3(0), result);
    log.AddNpc(Vec3(0), false, true);
    log.AddObstacle(Vec3(0), true, 42);
    log.AddObstacle(Vec3(0), false, 42);
    log.AddFieldItem(Vec3(0), TYPE_ITEM::coinBig);
    log.AddPickable(Vec3(0));
    log.AddActionDead(Vec3(0), TYPE_GAMEOVER::falling);
    log.AddActionRevive(Vec3(0), TYPE_REVIVE::money);
    log.AddActionFever(Vec3(0));
    const std::string head = "11|7|0|u1|0|0";
    // The sequence keeps every event in order, so "@1|1003" comes twice. The tally lists each
    // distinct event once, where it first occurred, with its number at the end: "@1|1003|2".
    EXPECT_EQ(log.Save(false, "7"), "11[+]7[+]0[+]" + head +
                                        "@1|1003|@1|1001|@1|1003|@7|022|@8|42|@9|42|@6|1253|@6|2001|@4|1003|@5|1003|@2|1002|"
                                        "[+]" +
                                        head + "@1|1003|2@1|1001|1@7|022|1@8|42|1@9|42|1@6|1253|1@6|2001|1@4|1003|1@5|1003|1@2|1002|1");
    EXPECT_EQ(log.GetCountEx(), "3,2,0,1,1,1");
    G::ME = nullptr;
}

TEST_F(Counting, ARecordHoldsWhatHappenedWhileItRan) {
    using enum TYPE_GHOST_ACTION;
    LapManager laps(*game, 1);
    EXPECT_FALSE(GhostRecorder(&laps).isAvailable);
    // Recording depends on this rule, so it has to be set before the recorder is made.
    rule.useGhostRecorder = true;
    GhostRecorder recorder(&laps);
    recorder.AddAction(actJump1, Vec3(0));
    EXPECT_EQ(recorder.GetGhostData(), "") << "it has not begun";
    recorder.Start();
    recorder.AddAction(gameInit, "1|2|abc");
    // The clock is set by hand to test how numbers are written: small ones with an exponent, as
    // "1E-05", and the later time as 12.34568.
    laps.time = 0.00001f;
    recorder.AddAction(actJump1, Vec3(12, 0.5f, -3));
    laps.time = 12.3456789f;
    EXPECT_EQ(recorder.GetElapsedTime(actPause), 0);
    recorder.AddAction(actPause, Vec3(1.234567f, 0.5f, -3.0000004f), "1");
    // Moves the world on but not this LapManager. The elapsed time still grows to 0.5, while the
    // gameEnd record below keeps the stamp 12.34568.
    Drive(0.5f);
    EXPECT_NEAR(recorder.GetElapsedTime(actPause), 0.5f, 0.001f);
    recorder.Pause();
    recorder.AddAction(actJumpX, Vec3(0));
    recorder.Start();
    recorder.AddAction(gameEnd, Vec3(0));
    recorder.Stop();
    // Each record is type, data and time, closed by "@". Coordinates are rounded, so -3.0000004
    // becomes -3. The jump made while the recorder was paused is absent.
    EXPECT_EQ(recorder.GetGhostData(), "0|1|2|abc|0@a|12,0.5,-3|1E-05@d|1.23457,0.5,-3|1|12.34568@2|0,0,0|12.34568@");
    recorder.ClearData();
    EXPECT_EQ(recorder.GetGhostData(), "");
}
