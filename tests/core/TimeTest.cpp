/*
 * Checks the texts that TimeUtil makes from lengths of time, the clock that tests can set, and the
 * game time that routines and sequences follow. CTSDeltaTimer and CTSTween advance as world.Frame
 * is called, and Game::isPaused and Game::timeScale slow or stop them. Those flags, the text
 * table's language and the world are global, so tests restore what later ones rely on.
 */
#include <gtest/gtest.h>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "core/time/CTSDeltaTimer.h"
#include "core/time/CTSTween.h"
#include "core/time/TimeUtil.h"
#include "engine/motion/Sequence.h"
#include "engine/platform/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/TextTable.h"

using namespace pimlo;
using engine::world;

namespace {

// Returns the same table whatever is asked for: a key, then the English and the Korean text. The
// last two rows have no Korean text.
std::optional<std::string> Units(std::string_view) {
    return "KEY\ten\tko\n@UI_0002\td\td\n@UI_0003\th\th\n@UI_0004\tm\tm\n@UI_0005\ts\ts\n@LONG\t{0}h {1}m\n@SHORT\t{0} min\n";
}

/// Provides the few texts that describe a length of time.
struct TimeTexts : testing::Test {
    TimeTexts() { engine::TextTable::SetLoader(&Units); }
    ~TimeTexts() { engine::TextTable::SetLoader(nullptr); }
};

engine::Routine Wait(float seconds, bool* isOver) {
    // Counts game time, not real time, because the test starts this routine on CTSDeltaTimer.
    co_await CTSWaitForSeconds(seconds);
    *isOver = true;
}

}  // namespace

TEST_F(TimeTexts, ShowHowLongSomethingLasts) {
    struct Case {
        int seconds;
        const char *plain, *detail, *days;
    };
    // Hours appear from 3600 seconds on and don't wrap at 24: 90061 is 25:01:01. The detail form
    // changes to whole days only above 86400. The count of days rounds up, so 90061 seconds make
    // "2" but 0 stays "0".
    for (const Case& time : {Case{59, "00:59", "00:59", "1"}, Case{3599, "59:59", "59:59", "1"}, Case{3600, "01:00:00", "01:00:00", "1"},
                             Case{86400, "24:00:00", "24:00:00", "1"}, Case{90061, "25:01:01", "1d", "2"},
                             Case{172799, "47:59:59", "1d", "2"}, Case{0, "00:00", "00:00", "0"}, Case{360000, "100:00:00", "4d", "5"}}) {
        EXPECT_EQ(TimeUtil::ConvertTime(time.seconds), time.plain);
        // Fractions of a second are dropped.
        EXPECT_EQ(TimeUtil::ConvertTime(float(time.seconds) + 0.25f), time.plain);
        EXPECT_EQ(TimeUtil::ConvertTimeDetail(time.seconds), time.detail);
        EXPECT_EQ(TimeUtil::ConvertTimeToDay(time.seconds), time.days);
    }
    EXPECT_EQ(TimeUtil::ConvertTimeDetail(-5), "00:00");
    // 125 minutes are 2 hours and 5 minutes and use the first text. Below an hour the second text
    // is used, with minutes alone.
    EXPECT_EQ(TimeUtil::ConvertTimeHM_L10N(125 * 60, {"@LONG", "@SHORT"}), "2h 5m");
    EXPECT_EQ(TimeUtil::ConvertTimeHM_L10N(300, {"@LONG", "@SHORT"}), "5 min");
}

TEST_F(TimeTexts, ShowHowLongAgoSomethingWas) {
    struct Case {
        int seconds;
        const char* ago;
    };
    EXPECT_EQ(TimeUtil::ConvertTimeAgo(60, true), "60s") << "only Koreans read the suffix";
    engine::TextTable::SetLanguage("ko");
    // A larger unit starts only above its limit, so 60 is still "60s" and 86400 still "24h". Parts
    // of a unit are cut off: 90 seconds are "1m". Negative values lie ahead and get the other
    // suffix.
    for (Case time : {Case{60, "60s전"}, Case{90, "1m전"}, Case{3600, "60m전"}, Case{86400, "24h전"}, Case{86401, "1d전"},
                      Case{-7200, "2h후"}, Case{0, "0s전"}}) {
        EXPECT_EQ(TimeUtil::ConvertTimeAgo(time.seconds, true), time.ago);
    }
    // Without the suffix nothing in the text tells past from future.
    EXPECT_EQ(TimeUtil::ConvertTimeAgo(-7200, false), "2h");
    engine::TextTable::SetLanguage("en");
}

TEST(LapTime, NeverHasAMinuteOfSixtySeconds) {
    struct Case {
        float seconds;
        const char* text;
    };
    // Rounding has to come before the split into minutes: 59.999 becomes 60.00 and then 01:00.00,
    // where splitting first would give 00:60.00.
    for (Case lap : {Case{75.456f, "01:15.46"}, Case{59.999f, "01:00.00"}, Case{0, "00:00.00"}, Case{5999.99f, "99:59.99"}}) {
        EXPECT_EQ(TimeUtil::ConvertLapTime(lap.seconds), lap.text);
    }
}

TEST(TimeStamp, GoesOnAfter2038) {
    // Larger than 2147483647, the most that a signed 32-bit number holds. The second argument is
    // the offset in minutes: 540 is nine hours.
    engine::Clock::Script(4'000'000'000, 540);
    EXPECT_EQ(TimeUtil::GetTimeStamp(), 4'000'000'000);
    EXPECT_EQ(TimeUtil::ConvertTimeStampToDateTime(TimeUtil::GetTimeStamp()).year, 2096);
    EXPECT_EQ(TimeUtil::GetTimeZoneOffset(), "+09:00");
    // -210 minutes are 3 hours and 30 minutes behind, with one sign in front for both parts.
    engine::Clock::Script(0, -210);
    EXPECT_EQ(TimeUtil::GetTimeZoneOffset(), "-03:30");
    engine::Clock::Script(1'800'000'000, 0);  // later than any time that other tests use
    EXPECT_EQ(TimeUtil::GetTimeZoneOffset(), "-00:00");
}

/// The game seeds its random numbers from the clock, so the time must be the same to the last digit.
TEST(ScriptedClock, GoesAlikeHoweverLongTheProgramHasRun) {
    const auto step = [] {
        engine::Clock::Script(1'800'000'000, 0);
        // The world's total time grows with each round, so a clock reading worked out from that
        // total could differ in its last digits.
        world.Frame(1 / 60.f);
        return engine::Clock::LocalTicks();
    };
    const std::int64_t first = step();
    for (int i = 0; i < 1000; i++) ASSERT_EQ(step(), first) << world.realTime;
}

TEST(GameClock, StandsWhileTheGameDoesNotRun) {
    world.Clear();
    CTSDeltaTimer& clock = CTSDeltaTimer::instance();
    Game::isReady = true;
    Game::isPaused = false;
    Game::timeScale = 0.5f;
    bool isOver = false;
    clock.StartRoutine(Wait(0.1f, &isOver));

    // At half speed the two frames add 0.05 and 0.045 seconds, together 0.095 and just short of
    // the 0.1 waited for.
    world.Frame(0.1f);
    world.Frame(0.09f);
    EXPECT_FLOAT_EQ(CTSDeltaTimer::deltaTime, 0.045f);
    EXPECT_FALSE(isOver);
    Game::isPaused = true;
    for (int i = 0; i < 10; ++i) world.Frame(0.1f);
    // A pause makes the step zero, so ten frames bring the waiting routine no closer to its end.
    EXPECT_EQ(CTSDeltaTimer::deltaTime, 0);
    EXPECT_FALSE(isOver);
    Game::isPaused = false;
    world.Frame(0.1f);
    EXPECT_TRUE(isOver);

    Game::timeScale = 1;
    world.Clear();
}

TEST(CTSTween, SequencesFollowTheGameUntilTheyAreLetGo) {
    world.Clear();
    G::ED = std::make_unique<EventDispatcher>();
    CTSTween::instance().Init();
    engine::SceneObject& car = world.Create("Car");
    auto drive = std::make_shared<engine::Sequence>();
    drive->Insert(0, engine::Tween::X(car, 10, 1));
    int ends = 0;
    CTSTween::Add(drive, [&](engine::Sequence&) { ++ends; });
    auto step = [&](float seconds) {
        // The small margin keeps rounding in the running sum from adding a frame: 0.2 seconds are
        // four frames.
        for (float passed = 0; passed < seconds - 0.001f; passed += 0.05f) world.Frame(0.05f);
        return car.Position().x;
    };
    world.Frame(0.05f);  // a sequence moves from the next frame on
    // The car covers 10 units a second, so a frame is half a unit. The tolerance allows for one
    // frame more or less.
    EXPECT_NEAR(step(0.2f), 2.5f, 0.6f);
    float before = car.Position().x;
    Game::timeScale = 0.5f;
    // 0.2 seconds at half speed cover 1 unit.
    EXPECT_NEAR(step(0.2f) - before, 1, 0.01f);
    before = car.Position().x;
    Game::isPaused = true;
    EXPECT_EQ(step(0.5f), before);
    Game::isPaused = false;
    // Sequences that are let go aren't stopped. They no longer heed the pause, so the car reaches
    // 10 and the end is told once.
    CTSTween::Clear();
    Game::isPaused = true;
    EXPECT_EQ(step(2), 10);
    EXPECT_EQ(ends, 1);

    Game::timeScale = 2;
    car.SetPosition({0, 0, 0});
    // Added while the game is still paused and at double speed, yet the sequence runs at normal
    // speed.
    CTSTween::Add(drive, {});
    world.Frame(0.05f);
    EXPECT_NEAR(step(0.2f), 2.5f, 0.6f) << "what begins in a pause or in a faster game follows the next change only";
    before = car.Position().x;
    // The flag was still true from before, but setting it again does stop the new sequence.
    Game::isPaused = true;
    EXPECT_EQ(step(0.5f), before);
    Game::isPaused = false;

    G::ED = nullptr;
    Game::timeScale = 1;
    world.Clear();
}
