/*
 * Taps the object Cup in the sample scene as a finger would and checks what answers: the coins,
 * the touch block and the object's animations. The fixture runs 60 frames after loading, so the
 * Idle clip is playing when a test starts. PlaceOf turns the place of the sign into the units that
 * Tap and Finger take, 360 for half the height of the screen. A tap sets the touch block at once,
 * and later time or the end of the object has to lift it.
 */
#include "GameDesk.h"
#include "core/events/EventCreator.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Label.h"

namespace pimlo {

using engine::SceneObject;
using engine::Touch;
using engine::world;

/// Loads the sample scene with objects that can be tapped.
struct ObjectButtonTest : GameDesk {
    ObjectButtonTest() {
        world.LoadScene("ThingSample");
        Frames(60);
    }
    /// Position of an object's sign on the screen, relative to the centre.
    static engine::Vec2 PlaceOf(std::string_view path) {
        SceneObject& sign = *world.Find("UI Root/Signs/" + std::string(path));
        return engine::Vec2(sign.Position()) * 360.f;
    }
    static std::string Paid() { return world.Find("UI Root/Money/Coins/Value")->Get<engine::Label>()->Text(); }
};

TEST_F(ObjectButtonTest, ATapOnTheThingOrItsSignComesToIt) {
    const engine::Vec2 sign = PlaceOf("Cup"), thing = sign + engine::Vec2(0, 110);
    struct Case {
        const char* what;
        engine::Vec2 down, up;
        bool pays;
    };
    // A release 60 units away from the press counts as a drag and pays nothing, although it began
    // on the thing.
    for (const Case& c : {Case{"the thing", thing, thing, true}, Case{"its sign", sign, sign, true},
                          Case{"the ground beside it", thing + engine::Vec2(110, 0), thing + engine::Vec2(110, 0), false},
                          Case{"a drag over it", thing, thing + engine::Vec2(60, 0), false}}) {
        SCOPED_TRACE(c.what);
        const std::string before = Paid();
        Finger(Touch::Pressed, c.down.x, c.down.y);
        Finger(Touch::Moved, c.up.x, c.up.y);
        Finger(Touch::Released, c.up.x, c.up.y);
        EXPECT_EQ(PopupControl::IsBlockOpened(), c.pays) << "nothing else may be touched meanwhile";
        Frames(90);
        EXPECT_FALSE(PopupControl::IsBlockOpened());
        // The label is compared as text, so this tells that the amount has changed, not by how
        // much.
        EXPECT_EQ(Paid() != before, c.pays);
    }
}

TEST_F(ObjectButtonTest, ItJumpsUntilAPopupHasOpened) {
    auto& clips = *world.Find("Island")->Child("Cup")->Get<engine::Animation>();
    const engine::Vec2 sign = PlaceOf("Cup");
    EXPECT_TRUE(clips.IsPlaying("Idle"));
    Tap(sign.x, sign.y);
    EXPECT_TRUE(clips.IsPlaying("Action"));
    Frames(60);
    EXPECT_FALSE(clips.IsPlaying("Idle"));
    // A second of waiting has not brought Idle back. The event does so at once, without a frame in
    // between.
    G::DispatchEvent(EventCreator::EndPopupOpeningTween());
    EXPECT_TRUE(clips.IsPlaying("Idle"));
}

/// The screen that a tap opens hides the thing for a while.
TEST_F(ObjectButtonTest, ItGrowsEachTimeItAppears) {
    const engine::Vec2 sign = PlaceOf("Cup");
    world.LoadScene("ThingSample");
    Frames(5);
    SceneObject& cup = *world.Find("Island")->Child("Cup");
    auto& clips = *cup.Get<engine::Animation>();
    EXPECT_TRUE(clips.IsPlaying("Start"));
    Tap(sign.x, sign.y);
    EXPECT_FALSE(clips.IsPlaying("Start"));
    // Growing belongs to becoming active, not to loading: switching the object off and on plays
    // Start again.
    cup.SetActive(false);
    cup.SetActive(true);
    EXPECT_TRUE(clips.IsPlaying("Start"));
}

TEST_F(ObjectButtonTest, WhoeverGoesInTheMiddleOfAClickLeavesTheScreenFree) {
    const engine::Vec2 sign = PlaceOf("Cup");
    Tap(sign.x, sign.y);
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    // The click is still under way, so the dying object has to lift the block itself, or touches
    // would stay blocked.
    world.DestroyNow(*world.Find("Island")->Child("Cup"));
    EXPECT_FALSE(PopupControl::IsBlockOpened());
    Frames(60);
}

}  // namespace pimlo
