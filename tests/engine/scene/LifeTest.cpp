/*
 * Fixes the order of a component's life: awake, on, start, steps, off. Each test changes objects
 * or plants functions, runs frames with Go() and compares the words in `story`; Take() also
 * empties it, so each comparison covers only what happened since the last one. Further tests cover
 * searches, calls by name and pausing.
 */
#include "engine/scene/Actor.h"

using namespace engine;

class LifeTest : public SceneTest {};

// An object under an inactive parent does not wake, so values set before the first activation are
// in place when Awake runs. Awake comes once, on and off with each switch, and start once in the
// first frame after that.
TEST_F(LifeTest, WhatWasFilledInBeforeTheFirstActivationStays) {
    SceneObject& parent = world.Create("parent");
    parent.SetActive(false);
    Actor& actor = Make("A", &parent);
    actor.Set(7);
    EXPECT_EQ(story.Take(), "");
    parent.SetActive(true);
    EXPECT_EQ(story.Take(), "A.awake A.on");
    EXPECT_EQ(actor.stored, 7);
    parent.SetActive(false);
    parent.SetActive(true);
    EXPECT_EQ(story.Take(), "A.off A.on");
    Go();
    EXPECT_EQ(story.Take(), "A.start");
    Go();
    EXPECT_EQ(story.Take(), "");
}

TEST_F(LifeTest, ADisabledComponentWakesButDoesNotStep) {
    SceneObject& object = world.Create("A");
    object.SetActive(false);
    Actor& actor = object.Add<Actor>();
    actor.SetEnabled(false);
    actor.onUpdate = [] { story.Tell("step"); };
    object.SetActive(true);
    Go(2);
    EXPECT_EQ(story.Take(), "A.awake");
    actor.SetEnabled(true);
    Go(2);
    // Enabling calls OnEnable at once. Start waits for the next frame and is followed by the first
    // step in that same frame.
    EXPECT_EQ(story.Take(), "A.on A.start step step");
    actor.SetEnabled(false);
    Go(2);
    EXPECT_EQ(story.Take(), "A.off");
}

TEST_F(LifeTest, WhoRestsIsLeftOutUntilWokenOrEnabledAnew) {
    Actor& actor = Make("A");
    actor.onUpdate = [&] {
        story.Tell("step");
        // Resting takes effect at once, so even the late step of the same frame is left out.
        actor.Rest();
    };
    actor.onLateUpdate = [] { story.Tell("late"); };
    Go(3);
    EXPECT_EQ(story.Take(), "A.awake A.on A.start step");
    actor.Wake();
    // Waking twice still gives a single step.
    actor.Wake();
    Go(3);
    EXPECT_EQ(story.Take(), "step");
    actor.SetEnabled(false);
    // Waking a disabled component does not make it step. Enabling it ends the rest by itself,
    // which gives the one step below.
    actor.Wake();
    Go(2);
    EXPECT_EQ(story.Take(), "A.off");
    actor.SetEnabled(true);
    Go(2);
    EXPECT_EQ(story.Take(), "A.on step");
    actor.onUpdate = [&] {
        story.Tell("step");
        actor.Rest();
        // Waking after resting within one step cancels the rest, so the late step runs and the
        // next frame steps again.
        actor.Wake();
    };
    actor.Wake();
    Go(2);
    EXPECT_EQ(story.Take(), "step late step late");
}

TEST_F(LifeTest, ATreeWakesFromTheTopAndSkipsWhatIsSwitchedOffMeanwhile) {
    SceneObject& root = world.Create("root");
    root.SetActive(false);
    Actor &a = Make("A", &root), &b = Make("B", &root), &c = Make("C", &root);
    Actor& inner = Make("D", &c.Owner());
    a.onAwake = [&] {
        // The whole tree can be found by name before its lower parts have woken.
        EXPECT_EQ(world.Find("D"), &inner.Owner());
        // B is switched off before its turn, so it stays unwoken until it is switched on by itself
        // below.
        b.Owner().SetActive(false);
    };
    // D is destroyed before it wakes and therefore logs neither an awake nor an end.
    c.onAwake = [&] { world.DestroyNow(inner.Owner()); };
    root.SetActive(true);
    // All of the tree wakes before any of it is enabled.
    EXPECT_EQ(story.Take(), "A.awake C.awake A.on C.on");
    b.Owner().SetActive(true);
    EXPECT_EQ(story.Take(), "B.awake B.on");
}

// An object made during a step wakes at once but starts in the next frame, so its maker can still
// set fields after creating it and Start sees them.
TEST_F(LifeTest, WhatAStepMakesStartsOnTheNextFrameWithAllThatWasSet) {
    Actor& maker = Make("A");
    Go();
    story.Take();
    maker.onUpdate = [&] {
        maker.onUpdate = nullptr;
        Actor& made = Make("B");
        made.onStart = [&made] { EXPECT_EQ(made.stored, 3); };
        made.onUpdate = [] { story.Tell("step"); };
        made.stored = 3;
    };
    Go();
    EXPECT_EQ(story.Take(), "B.awake B.on");
    Go();
    EXPECT_EQ(story.Take(), "B.start step");
}

/// Called once in the input phase of the next frame.
static void (*touch)();
// `touch` is emptied before the call, so each function runs once and may set another.
static FrameStep finger{Phase::Input, [] {
                            if (touch) std::exchange(touch, nullptr)();
                        }};

// The input phase belongs to the same frame as the steps, yet an object made in it must not start
// until the next frame.
TEST_F(LifeTest, WhatATouchMakesStartsOnALaterFrame) {
    touch = [] { Make("A"); };
    Go();
    EXPECT_EQ(story.Take(), "A.awake A.on");
    Go();
    EXPECT_EQ(story.Take(), "A.start");
}

// Switched off while being enabled, the actor still gets its matching off, and no start follows.
TEST_F(LifeTest, OffWithinItsOwnOnEnable) {
    SceneObject& object = world.Create("A");
    object.SetActive(false);
    object.Add<Actor>().onEnable = [&] { object.SetActive(false); };
    object.SetActive(true);
    Go();
    EXPECT_EQ(story.Take(), "A.awake A.on A.off");
}

TEST_F(LifeTest, SearchesByTagAndNameSeeActiveObjectsAndTheCurrentSceneFirst) {
    SceneObject &kept = world.Create("UI Root"), &pooled = world.Create("block"), &used = world.Create("block");
    world.Keep(kept);
    for (SceneObject* block : {&pooled, &used}) block->tag = "road";
    pooled.SetActive(false);
    // Searches through the world skip inactive objects.
    EXPECT_EQ(world.FindTag("road"), &used);
    EXPECT_EQ(world.FindAllTagged("road").size(), 1u);
    EXPECT_EQ(world.Find("UI Root"), &kept);
    SceneObject &successor = world.Create("UI Root"), &child = world.Create("bar$", &successor);
    // The kept object was found as long as the current scene had none of that name; now the
    // scene's own comes first.
    EXPECT_EQ(world.Find("UI Root"), &successor);
    EXPECT_EQ(world.Find("UI Root/bar$"), &child);
    child.SetActive(false);
    // Searching among the children of an object also finds inactive ones.
    EXPECT_EQ(successor.Child("bar$"), &child);
    EXPECT_EQ(successor.ChildWithPart("ar"), &child);
}

TEST_F(LifeTest, ComponentsAreFoundByClassAndBase) {
    Actor &outer = Make("A"), &inner = Make("B", &outer.Owner());
    // The search upwards begins at the object itself and accepts a base class.
    EXPECT_EQ(inner.Owner().GetAbove<Component>(), &inner);
    EXPECT_EQ(outer.Owner().GetAllBelow<Actor>().size(), 2u);
    inner.Owner().SetActive(false);
    // Inactive objects are left out unless the argument asks for them.
    EXPECT_EQ(outer.Owner().GetAllBelow<Actor>().size(), 1u);
    EXPECT_EQ(outer.Owner().GetAllBelow<Actor>(true).size(), 2u);
    EXPECT_EQ(&outer.Owner().GetOrAdd<Actor>(), &outer);
    // Add makes a second component of the same class, while GetOrAdd returned the existing one.
    outer.Owner().Add<Actor>();
    EXPECT_EQ(outer.Owner().GetAll<Actor>().size(), 2u);
}

// Send finds operations by the names listed in the description of the class, converts the
// argument, and returns false if no operation matches.
TEST_F(LifeTest, OperationsAreCalledByName) {
    Actor& actor = Make("A");
    story.Take();
    EXPECT_TRUE(actor.Owner().Send("Ping"));
    EXPECT_TRUE(actor.Owner().Send("Set", 5));
    EXPECT_FALSE(actor.Owner().Send("Nonsense"));
    EXPECT_EQ(story.Take(), "A.ping");
    EXPECT_EQ(actor.stored, 5);
}

TEST_F(LifeTest, APauseStopsAllButRealTime) {
    Actor& actor = Make("A");
    actor.onUpdate = [] { story.Tell("step"); };
    Go();
    story.Take();
    double time = world.time, realTime = world.realTime;
    world.SetPaused(true);
    world.Frame(301);
    EXPECT_EQ(world.time, time);
    EXPECT_NEAR(world.realTime, realTime + 301, 1e-3);
    world.SetPaused(false);
    world.Frame(301);  // a hitch counts a tenth of a second at most
    EXPECT_NEAR(world.time, time + 0.1, 1e-6);
    // Only the second of the two long frames stepped.
    EXPECT_EQ(story.Take(), "step");
}
