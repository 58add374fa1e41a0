/*
 * Plays fingers and taps onto overlapping widgets and compares what each Ear has noted with the
 * expected words in their order. What an Ear has heard is not emptied between the steps of a test,
 * so a later check contains the earlier words, and an unchanged text means that nothing arrived.
 * The listeners sit on widgets of 200 by 100 units, against which the touch points are chosen.
 */
#include "Desk.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "engine/ui/touch/TouchForward.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {

DESCRIBE(Ear) { OPERATIONS(Note, OnLocalize); }

struct TouchTest : Desk {
    Ear& AddEar(std::string name, int depth = 0, SceneObject* parent = nullptr) {
        Widget& widget = Add(std::move(name), {200, 100}, parent);
        widget.SetDepth(depth);
        return widget.Owner().Add<Ear>();
    }
};

TEST_F(TouchTest, GoToThePanelOnTopThenToTheWidgetOnTop) {
    SceneObject& above = AddPanel("Above", 7);
    // The panel's depth counts before the widget's: popup has -5 but lies in a panel of 7, so it
    // beats high with 2. With that panel lowered to 0 high wins, and once high is hidden, low with
    // 1.
    Ear &late = AddEar("late"), &high = AddEar("high", 2), &low = AddEar("low", 1), &popup = AddEar("popup", -5, &above);
    Tap(0, 0);
    EXPECT_EQ(popup.heard, "press release click ");
    above.Get<UiPanel>()->SetDepth(0);  // the game changes the depths of open panels
    Tap(0, 0);
    EXPECT_EQ(high.heard, "press release click ");
    high.Owner().SetActive(false);
    Tap(0, 0);
    EXPECT_EQ(low.heard, "press release click ");
    EXPECT_EQ(late.heard, "");
}

TEST_F(TouchTest, ADragOffTheButtonEndsWithoutAClick) {
    Ear& ear = AddEar("ear");
    Finger(Touch::Pressed, 0, 0);
    // Five units are too few to start a drag, yet they are not lost: the first drag tells 300,
    // measured from the press. The release at 310 brings the last 10 before it ends the touch.
    Finger(Touch::Moved, 5, 0);
    Finger(Touch::Moved, 300, 0);
    Finger(Touch::Released, 310, 0);
    EXPECT_EQ(ear.heard, "press drag300 drag10 release ");
}

/// Otherwise two fingers could click two buttons of a panel that the first click closes.
TEST_F(TouchTest, TheReleaseComesWhereThePressWentButClicksNothingThatIsCoveredNow) {
    Ear& ear = AddEar("ear");
    Finger(Touch::Pressed, 0, 0);
    Widget& blocker = Add("blocker", {1280, 720}, &AddPanel("Top", 100));
    blocker.Owner().Add<TouchBlocker>();
    Finger(Touch::Released, 0, 0);
    EXPECT_EQ(ear.heard, "press release ");
    Tap(0, 0);
    EXPECT_EQ(ear.heard, "press release ") << "from now on the blocker takes them";
}

TEST_F(TouchTest, FingersCountApart) {
    Ear &jump = AddEar("jump"), &skill = AddEar("skill");
    skill.Owner().SetLocalPosition({0, 400, 0});
    Finger(Touch::Pressed, 0, 0, 1);
    Finger(Touch::Pressed, 0, 400, 2);
    Finger(Touch::Released, 0, 400, 2);
    EXPECT_EQ(jump.heard, "press ");
    EXPECT_EQ(skill.heard, "press release click ");
    // A cancelled finger still ends its press with a release, but without a click.
    Finger(Touch::Cancelled, 0, 0, 1);
    EXPECT_EQ(jump.heard, "press release ");
}

TEST_F(TouchTest, WhatHitsNothingGoesToTheScene) {
    Ear& scene = world.Create("Scene").Add<Ear>();
    TouchRouter::SetReceiver(&scene.Owner());
    AddEar("ear");
    Tap(0, 300);
    EXPECT_EQ(scene.heard, "press release click ");
    world.DestroyNow(scene.Owner());
    Tap(0, 300);
}

TEST_F(TouchTest, ABoxColliderIsTheArea) {
    Ear& ear = AddEar("ear");
    BoxCollider& box = ear.Owner().Add<BoxCollider>();
    box.SetSize({50, 50, 1});
    // The widget would reach to x = 100, but the box of 50 ends at 25. With its centre at 60 it
    // spans 35 to 85 and is hit.
    Tap(60, 0);
    EXPECT_EQ(ear.heard, "");
    box.SetCentre({60, 0, 0});
    Tap(60, 0);
    EXPECT_EQ(ear.heard, "press release click ");
    box.SetEnabled(false);
    Tap(60, 0);
    EXPECT_EQ(ear.heard, "press release click ");
}

TEST_F(TouchTest, WhatCannotBeSeenIsNotTouched) {
    Ear& ear = AddEar("ear");
    UiPanel& window = *panel->Get<UiPanel>();
    window.SetClipping(true);
    window.SetClipSize({720, 60});
    // A window 60 high shows y from -30 to 30, so 40 is cut off although the widget reaches to 50.
    Tap(0, 40);
    EXPECT_EQ(ear.heard, "") << "cut off";
    window.SetClipping(false);
    ear.Owner().Get<Widget>()->SetAlpha(0);
    Tap(0, 40);
    EXPECT_EQ(ear.heard, "") << "faded away";
}

TEST_F(TouchTest, ADragMayBeginOnSomethingInFront) {
    Ear& list = AddEar("list");
    Widget& avatar = Add("avatar", {100, 100});
    avatar.SetDepth(1);
    avatar.Owner().Add<TouchForward>().target = &list.Owner();
    Finger(Touch::Pressed, 0, 0);
    Finger(Touch::Moved, 40, 0);
    // The finger lifts at 40, still over the avatar with its half width of 50, and yet the list
    // gets no click.
    Finger(Touch::Released, 40, 0);
    EXPECT_EQ(list.heard, "press drag40 release ");
}

TEST_F(TouchTest, TheTouchedObjectMayDestroyItself) {
    Ear& ear = AddEar("ear");
    Finger(Touch::Pressed, 0, 0);
    world.Destroy(ear.Owner());
    Finger(Touch::Released, 0, 0);
    Tap(0, 0);
}

}  // namespace engine
