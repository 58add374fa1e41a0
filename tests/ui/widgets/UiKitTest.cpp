/*
 * Checks small helpers of the user interface: rows of items that are switched, a list that scrolls
 * to a row, and components that fade, follow a point or play pictures. Make builds a sprite from a
 * template text together with the component under test, hangs it below the panel and returns the
 * component. The tests then run frames and read positions, alpha and sprite names.
 */
#include "../GameDesk.h"
#include "engine/draw/Camera.h"
#include "engine/template/Template.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/list/ScrollView.h"
#include "ui/widgets/UIFollowPos.h"
#include "ui/widgets/UIHider.h"
#include "ui/widgets/UISpriteAnimation2.h"
#include "ui/widgets/UiKitUtil.h"

namespace pimlo {

using engine::Ref;
using engine::SceneObject;
using engine::Vec2;
using engine::world;

struct UiKitTest : GameDesk {
    /// Creates a half transparent sprite with one more component, which is given as a template line.
    template <class T>
    T& Make(const std::string& line) {
        static int count = 0;
        const std::string folder = "Test/Kit" + std::to_string(++count);
        engine::Problems problems;
        engine::Template::AddText("folder " + folder + "\nThing size=50,50\n    + Sprite alpha=0.5\n    + " + line, problems);
        return *engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>(folder + "/Thing")).Get<T>();
    }
};

TEST_F(UiKitTest, RowsOfStars) {
    std::vector<Ref<engine::Widget>> stars;
    for (int i = 0; i < 4; ++i) stars.push_back(&Add("Star", {20, 20}));
    auto shown = [&] {
        std::string row;
        for (auto& star : stars) row += star->IsActive() ? '*' : '.';
        return row;
    };
    // Without the flag, the stars up to and including the index are lit; with it, just the one at
    // the index. An index of -1 lights none.
    UiKitUtil::ToggleItems(stars, 1);
    EXPECT_EQ(shown(), "**..");
    UiKitUtil::ToggleItems(stars, 2, true);
    EXPECT_EQ(shown(), "..*.");
    UiKitUtil::ToggleItems(stars, -1);
    EXPECT_EQ(shown(), "....");
}

TEST_F(UiKitTest, AListComesToThePointAsFarAsItsContentAllows) {
    SceneObject& window = AddPanel("Window", 2);
    auto& clip = *window.Get<engine::UiPanel>();
    clip.SetClipping(true);
    clip.SetClipSize({100, 300});
    auto& list = window.Add<engine::ScrollView>();
    std::vector<engine::Widget*> rows;
    for (int i = 0; i < 10; ++i) {
        rows.push_back(&Add("Row", {100, 100}, &window));
        // Row 0 has its centre at y 100 and its top at 150, the upper edge of a window 300 high.
        // Ten rows make 1000, so the content can move by 1000 - 300 = 700.
        rows[std::size_t(i)]->Owner().SetLocalPosition({0, 100 - i * 100, 0});
    }
    Frames(1);
    // Row 5 lies at -400 and is centred by a shift of 400. Row 9 would need 800 and row 0 would
    // need -100, which are held at 700 and 0.
    for (auto [row, height] : {std::pair(5, 400.f), {9, 700.f}, {0, 0.f}}) {  // at an end, the content stays in the window
        UiKitUtil::CenterOn(list, rows[std::size_t(row)]->Owner());
        EXPECT_FLOAT_EQ(window.LocalPosition().y, height) << row;
        // The clip moves against the window, so the visible part stays where it was on the panel.
        EXPECT_FLOAT_EQ(clip.ClipCentre().y, -height);
    }
}

TEST_F(UiKitTest, AHiderFadesWhatThereIs) {
    auto& hider = Make<UIHider>("UIHider");
    auto& widget = *hider.Owner().Get<engine::Widget>();
    hider.Hide(0.1f);
    Frames(10);
    EXPECT_EQ(widget.Alpha(), 0);
    hider.Show(0.1f);
    Frames(10);
    // Showing brings back the alpha from before, 0.5, and not 1.
    EXPECT_EQ(widget.Alpha(), 0.5f);
}

TEST_F(UiKitTest, AFollowerStaysOverItsPointOfTheWorld) {
    SceneObject& eye = world.Create("Eye");
    eye.tag = "MainCamera";
    eye.SetPosition({3, 2, -10});
    eye.Add<engine::Camera>();
    auto& flat = world.Create("UI Camera", root).Add<engine::Camera>();
    flat.orthographic = true;
    flat.orthographicSize = 1;
    auto& follower = Make<UIFollowPos>("UIFollowPos");
    follower.target = {3, 2, 7};  // straight ahead
    Frames(1);
    EXPECT_EQ(follower.Owner().LocalPosition(), engine::Vec3(0));
    follower.target = {3, 200, 7};  // far above
    Frames(1);
    const engine::Vec3 at = follower.Owner().LocalPosition();
    EXPECT_GT(at.y, 640);
    // Comparing with the floored copy checks three things at once: x and z are 0, and y has no
    // fraction.
    EXPECT_EQ(engine::Vec3(0, std::floor(at.y), 0), at) << "whole units, in the panel's plane";
}

TEST_F(UiKitTest, FramesFollowEachOther) {
    auto& film = Make<UISpriteAnimation2>("UISpriteAnimation2 sprTarget=. fps=16 useLoop=0 frames=star,heart,coin");
    auto& sprite = *film.Owner().Get<engine::Sprite>();
    EXPECT_EQ(sprite.Name(), "star");
    // At 16 pictures a second, each stands for 0.0625 seconds. After 0.1 the second is shown; by
    // 0.2 the third has ended too, at 0.1875, and without a loop the film stops on it.
    Frames(1, 0.1f);
    EXPECT_EQ(sprite.Name(), "heart");
    Frames(1, 0.1f);  // long enough for two: the last one, and the end
    EXPECT_EQ(sprite.Name(), "coin");
    EXPECT_FALSE(film.IsPlaying());
}

}  // namespace pimlo
