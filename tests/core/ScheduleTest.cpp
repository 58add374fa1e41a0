/*
 * Checks ScheduleControl, which runs steps one after another, and StoppableCoroutine, which ends a
 * routine from outside. A step lasts until it calls the Done it was given, and it has one action
 * for playing and one for skipping. The fixture's steps write small letters when played and
 * capitals when skipped, so `told` shows both the order and the way each step ran.
 */
#include <gtest/gtest.h>
#include <string>
#include "core/schedule/Schedule.h"
#include "core/schedule/StoppableCoroutine.h"
#include "engine/scene/World.h"

using namespace pimlo;
using engine::world;

namespace {

/// A ScheduleControl whose steps write to `told`.
struct Schedules : testing::Test {
    Schedules() { world.Clear(); }
    ~Schedules() { world.Clear(); }

    /// Adds steps a, b, c ... that write their letter when played and its capital when skipped. Step `slow` ends only when a test calls
    /// `finish`.
    void Add(int count, int slow = -1) {
        for (int i = 0; i < count; ++i) {
            auto act = [this, i, slow](char letter) {
                // Captures copies, because the step runs after Add has returned and its loop
                // variables are gone.
                return [=, this](Schedule::Done done) {
                    told += char(letter + i);
                    // Only playing waits for `finish`. Skipping the same step completes at once.
                    if (i == slow && letter == 'a') {
                        finish = done;
                    } else {
                        done();
                    }
                };
            };
            control.AddSchedule({act('a'), act('A')});
        }
    }
    Schedule::Done Tell(char what) {
        return [this, what] { told += what; };
    }
    void Frame() { world.Frame(1 / 60.f); }

    ScheduleControl control;
    std::string told;
    Schedule::Done finish;
};

engine::Routine Count(int& count) {
    for (;;) {
        ++count;
        co_await engine::Frames{1};
    }
}

}  // namespace

TEST_F(Schedules, PlayOneNewStepAFrame) {
    Add(3);
    control.Play(Tell('.'));
    // The first step ends within Play, so the second starts in the same call. After that each
    // frame brings one more step, and the end takes a frame of its own.
    EXPECT_EQ(told, "ab");
    Frame();
    EXPECT_EQ(told, "abc");
    Frame();
    EXPECT_EQ(told, "abc.");
    EXPECT_EQ(control.CurScheduleIndex(), -1);
}

TEST_F(Schedules, SkippingGoesOnFromTheCurrentStep) {
    Add(4, 1);
    control.Play(Tell('.'));
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(told, "ab");
    control.Skip(Tell('!'));
    finish();  // has no effect after the step was skipped
    for (int i = 0; i < 5; ++i) Frame();
    // Step b had started but not ended, so skipping begins with its capital. The '.' given to Play
    // is never told.
    EXPECT_EQ(told, "abBCD!");
}

TEST_F(Schedules, TheEndIsToldEvenIfThereIsNothingToDo) {
    control.Play(Tell('1'));
    control.Skip(Tell('2'));
    Add(1);
    control.Play(Tell('3'));
    control.Skip(Tell('4'));
    // An empty list ends at once. After step a has played there is nothing left to skip, so no
    // capital appears.
    EXPECT_EQ(told, "12a34");
}

TEST_F(Schedules, StoppingTellsNobody) {
    Add(2, 0);
    control.Play(Tell('.'));
    control.StopPlaying();
    finish();
    Frame();
    EXPECT_EQ(told, "a");
    // Stopping keeps the index of the interrupted step, unlike reaching the end, which sets it to
    // -1.
    EXPECT_EQ(control.CurScheduleIndex(), 0);
}

TEST(StoppableCoroutine, EndsAtItsNextStep) {
    int count = 0;
    StoppableCoroutine counter(Count(count));
    EXPECT_TRUE(counter.Step() && counter.Step());
    counter.Stop();
    EXPECT_FALSE(counter.Step());
    EXPECT_EQ(count, 2);
}
