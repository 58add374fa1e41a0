/*
 * Pins down what happens when objects and components are destroyed while code still uses them.
 * Destroy() hides its target at once but ends it later in the frame, while DestroyNow() runs the
 * ending callbacks before it returns. The tests plant functions in Actor callbacks and compare the
 * order of words in `story`. The last two cover handlers whose objects have gone.
 */
#include <map>
#include "engine/base/Callback.h"
#include "engine/scene/Actor.h"

using namespace engine;

class DestructionTest : public SceneTest {};

TEST_F(DestructionTest, ADestroyedObjectStillServesTheRunningCode) {
    SceneObject& parent = world.Create("parent");
    parent.SetLocalPosition({1, 0, 0});
    Actor &actor = Make("A", &parent), &inner = Make("B", &actor.Owner());
    Ref<Actor> ref = &actor, innerRef = &inner;
    // The key of a Ref must still find its entry after the target is gone.
    std::map<Id, int> registry{{ref.Key(), 1}};
    Go();
    story.Take();
    actor.onUpdate = [&] {
        world.Destroy(actor.Owner());
        // Destroying twice has no further effect: the story has a single A.off.
        world.Destroy(actor.Owner());
        EXPECT_EQ(actor.Owner().Child("B"), &inner.Owner());
        EXPECT_EQ(actor.Owner().Position(), Vec3(1, 0, 0));
        EXPECT_EQ(world.Find("A"), nullptr);
        EXPECT_TRUE(ref && innerRef);
        // An object about to be destroyed accepts no new routines.
        EXPECT_FALSE(actor.StartRoutine(actor.Count()).IsRunning());
        Actor& successor = Make("A", &parent);
        EXPECT_EQ(parent.Child("A"), &successor.Owner());
        story.Tell("ran");
    };
    Go();
    // A.awake and A.on come from the successor. The old tree is then switched off as a whole
    // before any part of it ends.
    EXPECT_EQ(story.Take(), "A.awake A.on ran A.off B.off A.end B.end");
    EXPECT_FALSE(ref || innerRef);
    EXPECT_TRUE(registry.contains(ref.Key()));
}

TEST_F(DestructionTest, AtOnceFromItsOwnStep) {
    Actor& actor = Make("A");
    Ref<Actor> ref = &actor;
    Go();
    story.Take();
    actor.onUpdate = [&] {
        std::string local(100, 'x');
        world.DestroyNow(actor.Owner());
        EXPECT_FALSE(ref);
        // The callbacks have run and the Ref is empty, but the actor's memory must last until its
        // step returns. The running function itself is stored in it.
        actor.stored = float(local.size());
        story.Tell("ran");
    };
    Go(2);
    EXPECT_EQ(story.Take(), "A.off A.end ran");
}

TEST_F(DestructionTest, AComponentGoesAndItsObjectLives) {
    Actor& actor = Make("A");
    actor.StartRoutine(actor.Count());
    Go();
    story.Take();
    SceneObject& object = actor.Owner();
    world.Destroy(actor);
    EXPECT_EQ(object.Get<Actor>(), nullptr);
    Go(2);
    // The routine would have logged A1 here, so it stopped together with its component.
    EXPECT_EQ(story.Take(), "A.off A.end");
    EXPECT_EQ(world.Find("A"), &object);
}

TEST_F(DestructionTest, ALoopOverChildrenMayDestroyWhatItWalks) {
    SceneObject& parent = world.Create("parent");
    for (int i = 0; i < 6; ++i) world.Create("old" + std::to_string(i), &parent);
    int met = 0;
    // Visits old0, old1, old2, old3 and old5. old4 is destroyed before its turn, and children
    // added during the loop are not visited.
    for (SceneObject& child : parent.Children()) {
        if (++met % 2) {
            world.Destroy(child);
        } else {
            world.DestroyNow(child);
        }
        world.Create("new", &parent);
        if (met == 2) world.DestroyNow(*parent.Child("old4"));
    }
    EXPECT_EQ(met, 5);
    // Only the five new ones count, although some old ones still wait for their end.
    EXPECT_EQ(parent.ChildCount(), 5u);
    EXPECT_EQ(parent.ChildWithPart("old"), nullptr);
}

TEST_F(DestructionTest, AnEndMayBeginAndEndOthers) {
    Actor& actor = Make("A");
    actor.onDestroy = [] { world.Destroy(Make("B").Owner()); };
    story.Take();
    world.Destroy(actor.Owner());
    Go();
    EXPECT_EQ(story.Take(), "A.off A.end B.awake B.on B.off B.end");
}

/// Panels that refill themselves on a click set the handler of the clicked button anew while it runs.
TEST_F(DestructionTest, WhoSetsItselfWhileItIsCalledIsCalledOnce) {
    struct Panel : Object {
        void OnClick() {
            // The limit ends the chain if a handler set during a call were called in that same
            // call; `clicks` would then reach 5 instead of 1.
            if (++clicks < 5) click.Set({this, &Panel::OnClick});
        }
        Event<> click;
        int clicks = 0;
    } panel;
    panel.click.Set({&panel, &Panel::OnClick});
    {
        Panel destroyed;
        panel.click.Add(&destroyed, &Panel::OnClick);
    }
    panel.click();
    EXPECT_EQ(panel.clicks, 1);
}

TEST_F(DestructionTest, NobodyCallsWhatHasGone) {
    Actor &a = Make("A"), &b = Make("B");
    Event<> event;
    event.Add(&a, &Actor::Ping);
    event.Add(&b, &Actor::Ping);
    event.Add(&a, &Actor::Ping);  // adding a handler twice has no effect
    story.Take();
    event();
    EXPECT_EQ(story.Take(), "A.ping B.ping");
    world.DestroyNow(a.Owner());
    story.Take();
    event();
    EXPECT_EQ(story.Take(), "B.ping");
    // Calling an empty callback does nothing.
    Callback<>()();
    for (int i = 0; i < 1000; ++i) {
        Actor& passing = Make("C");
        event.Add(&passing, &Actor::Ping);
        world.DestroyNow(passing.Owner());
    }
    // Only the handler of `b` is still alive, so at most one stale handler may remain.
    EXPECT_LT(event.Count(), 3u);  // handlers of destroyed objects are removed
}
