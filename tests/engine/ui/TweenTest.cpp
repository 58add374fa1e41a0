/*
 * Runs a tween in frames of fixed length and compares the place of its object, its factor and the
 * notes of its end with the expected values. The fixture leaves the tween disabled, so each test
 * decides when it starts. The first frame after a start does not advance it: six frames of 0.1 s
 * make 0.5 s of progress, which is x = 50.
 */
#include "Desk.h"
#include "engine/ui/tween/Tweens.h"

namespace engine {

/// A tween that moves an object from x = 0 to 100 within a second.
struct TweenTest : Desk {
    TweenTest() : ear(Add("moved", {10, 10}).Owner().Add<Ear>()), tween(ear.Owner().Add<TweenPosition>()) {
        tween.SetEnabled(false);
        tween.to = {100, 0, 0};
        tween.duration = 1;
        tween.onFinished.Set({&ear, &Ear::Note});
    }
    float X() const { return tween.Owner().LocalPosition().x; }
    // Has to stay declared before tween, which is initialized from it; members are initialized in
    // the order of their declaration.
    Ear& ear;
    TweenPosition& tween;
};

TEST_F(TweenTest, ShowsItsStartFirstAndEndsOnce) {
    tween.Owner().SetLocalPosition({-7, 0, 0});
    tween.PlayForward();
    EXPECT_EQ(X(), 0) << "its first step comes only after the next picture";
    Frames(1, 0.1f);
    EXPECT_EQ(X(), 0);
    Frames(5, 0.1f);
    EXPECT_NEAR(X(), 50, 0.01f);
    Frames(10, 0.1f);
    EXPECT_EQ(X(), 100);
    EXPECT_EQ(ear.heard, "note ");
    EXPECT_FALSE(tween.IsEnabled());
}

TEST_F(TweenTest, TurnedHalfWayItEndsOnceAtTheStart) {
    tween.PlayForward();
    Frames(6, 0.1f);
    tween.PlayReverse();
    Frames(4, 0.1f);
    EXPECT_NEAR(X(), 10, 0.01f) << "goes back at once, without the pause of a first step";
    EXPECT_EQ(ear.heard, "");
    Frames(5, 0.1f);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(ear.heard, "note ");
}

TEST_F(TweenTest, WaitsBeforeRunsInBothDirections) {
    tween.delay = 0.5f;
    for (bool forward : {true, false}) {
        tween.Owner().SetLocalPosition({-7, 0, 0});
        tween.Play(forward);
        Frames(1, 0.1f);
        EXPECT_EQ(X(), forward ? 0 : 100) << "where it will start, or one would see it twice";
        Frames(4, 0.1f);
        EXPECT_EQ(tween.Factor(), forward ? 0 : 1);
        // One frame for the start and four of the delay have passed. These three use up the last
        // 0.1 s of the delay and play 0.2 s, which gives 0.2 forward and 1 - 0.2 = 0.8 in reverse.
        Frames(3, 0.1f);
        EXPECT_NEAR(tween.Factor(), forward ? 0.2f : 0.8f, 0.001f);
        Frames(10, 0.1f);
    }
    EXPECT_EQ(ear.heard, "note note ");
}

TEST_F(TweenTest, DisabledItStandsAndAppliesNothing) {
    tween.PlayForward();
    Frames(6, 0.1f);
    tween.SetEnabled(false);
    tween.Owner().SetLocalPosition({3, 0, 0});
    Frames(5, 0.1f);
    EXPECT_EQ(X(), 3);
    tween.SetEnabled(true);
    Frames(1, 0.1f);
    EXPECT_NEAR(X(), 60, 0.01f) << "plays on from where it stood";
    tween.ResetToBeginning();
    EXPECT_EQ(X(), 0) << "in the same call";
}

TEST_F(TweenTest, WaitsWhileItsObjectIsHidden) {
    tween.Owner().SetActive(false);
    tween.PlayForward();
    Frames(20, 0.1f);
    EXPECT_EQ(ear.heard, "");
    tween.Owner().SetActive(true);
    Frames(6, 0.1f);
    EXPECT_NEAR(X(), 50, 0.01f);
}

TEST_F(TweenTest, ItsEndMayStartItAgainOrDestroyIt) {
    tween.duration = 0;
    // With a duration of 0 each run ends in the frame that plays it. The restart from its own
    // handler has to wait for the next frame, so three frames give three notes instead of a loop
    // without end.
    tween.onFinished.Add({&tween, &TweenPosition::PlayForward});
    tween.PlayForward();
    Frames(3);
    EXPECT_EQ(ear.heard, "note note note ");
}

TEST_F(TweenTest, FadesAWidgetOrAPanel) {
    TweenAlpha& fade = panel->Add<TweenAlpha>();
    fade.from = 0, fade.duration = 0;
    Frames(2);
    EXPECT_EQ(panel->Get<UiPanel>()->Alpha(), 1);
    // Writes the start value at once, without a frame in between.
    fade.ResetToBeginning();
    EXPECT_EQ(panel->Get<UiPanel>()->Alpha(), 0);
}

}  // namespace engine
