/*
 * Checks coroutines that an Actor runs: when they wait, in what order they go on, and what ends
 * them. The tests start routines, let frames pass with Go, and compare the words told to the
 * shared story. Take returns these words and empties the story, so a comparison covers just what
 * happened since the last Take. StartRoutine runs a routine up to its first wait at once, and the
 * frames do the rest.
 */
#include <stdexcept>
#include "engine/scene/Actor.h"

using namespace engine;

class RoutineTest : public SceneTest {
protected:
    void SetUp() override {
        // Lets the actor wake and start, then drops what it told of this, so that a test begins
        // with an empty story.
        Go();
        story.Take();
    }
    Actor& a = Make("A");
};

TEST_F(RoutineTest, WaitsThatEndTogetherGoOnInStartingOrder) {
    a.StartRoutine(a.TellAfter(3, "three"));
    Go();
    a.StartRoutine(a.TellAfter(2, "two"));
    Go();
    a.StartRoutine(a.TellAfter(1, "one"));
    EXPECT_EQ(story.Take(), "");
    // The waits of 3, 2 and 1 frames, begun one frame apart, all run out here.
    Go();
    EXPECT_EQ(story.Take(), "three two one");
}

TEST_F(RoutineTest, SecondsAreThoseOfTheEngine) {
    a.StartRoutine(a.TellLater(0, "zero"));
    Go();
    EXPECT_EQ(story.Take(), "zero");
    a.StartRoutine(a.TellLater(1, "second"));
    // A test frame lasts 1/60 second: after 59 frames the second is not over, after 60 it is.
    Go(59);
    EXPECT_EQ(story.Take(), "");
    Go();
    EXPECT_EQ(story.Take(), "second");
    // With a time scale of 0, waits in seconds stand still while waits in frames go on. Afterwards
    // one frame of about 0.017 seconds is enough for the 0.01.
    world.timeScale = 0;
    a.StartRoutine(a.TellLater(0.01f, "late"));
    a.StartRoutine(a.TellAfter(5, "five"));
    Go(5);
    EXPECT_EQ(story.Take(), "five");
    world.timeScale = 1;
    Go();
    EXPECT_EQ(story.Take(), "late");
}

TEST_F(RoutineTest, StoppedByHandleByNameAndFromInside) {
    RoutineHandle handle = a.StartRoutine(a.Count());
    EXPECT_EQ(story.Take(), "A0");
    Go();
    a.StopRoutine(handle);
    // Stopping a routine that has already been stopped does nothing.
    a.StopRoutine(handle);
    a.StartRoutine(a.Count());
    EXPECT_EQ(story.Take(), "A1 A0");
    Go();
    a.StopRoutine("Count");
    Go();
    EXPECT_EQ(story.Take(), "A1");

    struct Holder {
        Holder() = default;
        Holder(const Holder&) = delete;
        ~Holder() { story.Tell("freed"); }
    };
    // The actor comes as a parameter, not as a capture: parameters are copied into the coroutine's
    // frame, while captures would die with the temporary lambda at the end of this statement.
    a.StartRoutine([](Ref<Actor> a) -> Routine {
        Holder holder;
        co_await Frames{};
        // The routine of a lambda goes by the name operator(). Stopping itself does not cut it
        // short: it runs on to the next co_await and is freed there, and what it started after the
        // stop lives on.
        a->StopRoutine("operator()");
        story.Tell("on");
        a->StartRoutine(a->TellAfter(1, "anew"));
        co_await Frames{};
        story.Tell("never");
    }(&a));
    Go();
    EXPECT_EQ(story.Take(), "on freed");
    Go(2);
    EXPECT_EQ(story.Take(), "anew");
}

TEST_F(RoutineTest, DeactivationEndsABoundOneButNotAFreeOne) {
    Go();
    story.Take();
    a.StartRoutine(a.Count());
    a.StartFreeRoutine(a.TellAfter(3, "free"));
    a.Owner().SetActive(false);
    a.Owner().SetActive(true);
    // No A1 follows, since activating again does not bring Count back. The free routine counts on
    // through 1 + 2 frames, the last two of them while the object is inactive.
    Go();
    EXPECT_EQ(story.Take(), "A0 A.off A.on");
    a.Owner().SetActive(false);
    EXPECT_FALSE(a.StartRoutine(a.Count()).IsRunning());
    Go(2);
    EXPECT_EQ(story.Take(), "A.off free");
}

TEST_F(RoutineTest, AConditionIsPolledOnceAFrame) {
    int polls = 0;
    a.StartRoutine([](int* polls) -> Routine {
        std::string local(40, 'w');
        // The condition may refer to locals, because they live in the coroutine's frame and
        // outlast the wait. It is first asked in the next frame, hence 0 polls after the start,
        // and no more once it was true.
        co_await Until([&] { return ++*polls == 3 && local.size() == 40; });
        story.Tell("met");
    }(&polls));
    EXPECT_EQ(polls, 0);
    Go(2);
    EXPECT_EQ(polls, 2);
    Go(2);
    EXPECT_EQ(polls, 3);
    EXPECT_EQ(story.Take(), "met");
}

TEST_F(RoutineTest, TheEndOfAFrame) {
    a.onLateUpdate = [] { story.Tell("late"); };
    a.StartRoutine([]() -> Routine {
        co_await Frames{};
        co_await FrameEnd{};
        story.Tell("end");
        // Awaited at the end of a frame, this means the end of the next one.
        co_await FrameEnd{};
        story.Tell("next end");
        co_await Frames{};
        story.Tell("frame");
    }());
    Go(3);
    EXPECT_EQ(story.Take(), "late end late next end frame late");
}

TEST_F(RoutineTest, OneInsideAnother) {
    a.StartRoutine([](Ref<Actor> a) -> Routine {
        co_await a->TellAfter(2, "inner");
        story.Tell("outer");
        // These end without waiting, so all 100000 pass within one frame and must not deepen the
        // stack.
        for (int i = 0; i < 100000; ++i) co_await []() -> Routine { co_return; }();
        story.Tell("deep");
        co_await a->TellLater(0, "inner");
        story.Tell("outer");
    }(&a));
    Go(2);
    EXPECT_EQ(story.Take(), "inner outer deep");
    Go();
    EXPECT_EQ(story.Take(), "inner outer");
}

TEST_F(RoutineTest, DelayedCallsByName) {
    Go();
    story.Take();
    a.CallLater("Ping", 0.05f);
    a.CallLater("Ping", 0.2f);
    a.CallLater("Nonsense", 0);
    // 3 frames of 1/60 second make the 0.05. The call after 0.2 seconds, or 12 frames, is still
    // waiting when CancelCalls drops it.
    Go(3);
    EXPECT_EQ(story.Take(), "A.ping");
    a.CancelCalls();
    Go(20);
    EXPECT_EQ(story.Take(), "");
}

TEST_F(RoutineTest, AnExceptionEndsTheRoutineNotTheGame) {
    // With 0 the throw comes already inside StartRoutine, with 1 in a later frame. Either way the
    // exception passes from the inner routine to the outer one and ends both.
    for (int frames : {0, 1}) {
        a.StartRoutine([](int frames) -> Routine {
            co_await [](int frames) -> Routine {
                if (frames) co_await Frames{frames};
                throw std::runtime_error("as planned");
            }(frames);
            story.Tell("never");
        }(frames));
    }
    Go(2);
    EXPECT_EQ(world.RoutineCount(), 0u);
    EXPECT_EQ(story.Take(), "");
}

TEST_F(RoutineTest, WhatItHoldsGoesBeforeItsOwnersMemory) {
    struct Last {
        explicit Last(Actor* actor) : actor(actor) {}
        // Reads the actor from a destructor, which is valid only if the routine is freed before
        // the actor's memory.
        ~Last() { story.Tell("freed " + actor->Owner().name); }
        Actor* actor;
    };
    Go();
    story.Take();
    a.StartRoutine([](Ref<Actor> a) -> Routine {
        Last last(a.Get());
        co_await Frames{};
        world.DestroyNow(a->Owner());
        story.Tell("on");
        co_await Frames{};
    }(&a));
    Go();
    EXPECT_EQ(story.Take(), "A.off A.end on freed A");
}

TEST_F(RoutineTest, OneOfAnotherObjectEndsWithThat) {
    Actor &b = Make("B"), &c = Make("C");
    Go();
    story.Take();
    a.StartRoutine(b.Count());
    a.StartRoutine([](Ref<Actor> c) -> Routine {
        // When Count ends because C is destroyed, the routine waiting for it goes on as if it had
        // finished.
        co_await c->Count();
        story.Tell("on");
    }(&c));
    world.DestroyNow(b.Owner());
    world.DestroyNow(c.Owner());
    Go(3);
    EXPECT_EQ(story.Take(), "B0 C0 B.off B.end C.off C.end on");
}

TEST_F(RoutineTest, ByHand) {
    Routine routine = a.TellAfter(100, "done");
    // Step goes past a wait without counting frames: the first call reaches the wait of 100, the
    // second ends the routine. Further calls return false and tell nothing.
    EXPECT_TRUE(routine.Step());
    EXPECT_EQ(story.Take(), "");
    EXPECT_FALSE(routine.Step());
    EXPECT_FALSE(routine.Step());
    EXPECT_EQ(story.Take(), "done");
}
