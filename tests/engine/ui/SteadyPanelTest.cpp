/*
 * Shows a screen made from a template, lets it run for 60 frames, then changes a scroll position,
 * an alpha, a position and a font size in each frame and expects the allocation count to stay the
 * same. A frame is the world's step followed by the paint list's update, so both are measured.
 */
#include "Allocations.h"
#include "Desk.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/ScrollView.h"
#include "engine/ui/paint/PaintList.h"

namespace engine {

/// A full screen with a list, parts of which change in every frame.
struct SteadyPanelTest : Desk {
    void Frame() {
        world.Frame(1 / 60.f);
        list.Update(*root->Get<UiRoot>(), {});
    }
    PaintList list;
};

TEST_F(SteadyPanelTest, AFrameAsksForNoMemory) {
    SceneObject& friends = Resources::Load<Template>("Examples/Friends")->Instantiate(root);
    for (int i = 0; i < 60; ++i) Frame();
    ScrollView* window = friends.GetBelow<ScrollView>();
    Label* label = friends.GetBelow<Label>();
    Widget* row = window->Owner().GetBelow<Button>()->Owner().Get<Widget>();
    auto play = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            window->MoveRelative({0, i % 2 ? 1.f : -1.f});
            row->SetAlpha(i % 2 ? 1 : 0.5f);
            row->Owner().SetLocalPosition(row->Owner().LocalPosition() + Vec3(i % 2 ? 1 : -1, 0, 0));
            label->SetFontSize(i % 2 ? 30 : 31);
            Frame();
        }
    };
    // Four frames show both states of each alternating change before the counting starts.
    play(4);
    std::size_t before = Allocations();
    play(20);
    EXPECT_EQ(Allocations(), before);
}

}  // namespace engine
