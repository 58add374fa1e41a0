/*
 * Checks the list of quads, batches and panels that is built from the widgets, without drawing
 * anything. A test adds coloured blocks, calls Update, and reads from the list what would be
 * painted and in which order. Update also tells whether the quads had to be built again, which
 * shows what a change costs. Colours serve as marks by which a quad is traced back to its block.
 */
#include <gmock/gmock.h>
#include <set>
#include "Desk.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/list/ScrollView.h"
#include "engine/ui/paint/PaintList.h"

namespace engine {

/// Coloured sprites, and the list of quads that is painted for them.
struct PaintTest : Desk {
    // Each block gives one quad, and blocks share a look except for their colour, so they can
    // share a batch.
    Sprite& AddBlock(std::string name, float x, Colour colour, SceneObject* parent = nullptr) {
        Sprite& sprite = Add<Sprite>(std::move(name), {100, 100}, parent);
        SpriteLook look;
        look.face = {colour, colour};
        look.radius = 10;
        sprite.SetLook(look);
        sprite.Owner().SetLocalPosition({x, 0, 0});
        return sprite;
    }
    // The result is true if the quads were built anew. The holders are widgets on which a model
    // stands.
    bool Update(const std::vector<Widget*>& holders = {}) { return list.Update(*root->Get<UiRoot>(), holders); }
    PaintList list;
};

TEST_F(PaintTest, WidgetsKeepTheirQuadsWhileTheirPanelMovesAndFades) {
    Sprite& block = AddBlock("block", 0, {1, 0, 0});
    EXPECT_TRUE(Update());
    // Index 1 is the fixture's panel, and a panel nested in it follows at 2.
    Vec2 before = list.Panels()[1].world.at;
    panel->SetLocalPosition({200, 50, 0});
    panel->Get<UiPanel>()->SetAlpha(0.5f);
    // Position and alpha of a panel are kept beside the quads, so changing them leaves the quads
    // as they are. A change to a widget itself, as below, does not.
    EXPECT_FALSE(Update());
    EXPECT_NE(list.Panels()[1].world.at, before);
    EXPECT_EQ(list.Panels()[1].alpha, 0.5f);
    block.Owner().SetLocalPosition({1, 0, 0});
    EXPECT_TRUE(Update());
    block.SetAlpha(0.5f);
    EXPECT_TRUE(Update());
    EXPECT_FALSE(Update());
}

TEST_F(PaintTest, LikeFollowsLikeUnlessTheyOverlap) {
    for (float x : {-300.f, 0.f, 300.f}) {
        AddBlock("block", x, {1, 0, 0});
        // The label becomes a child of the block just added, which is the panel's last child.
        Add<Label>("label", {80, 40}, panel->ChildAt(panel->ChildCount() - 1)).SetText("go");
    }
    Update();
    EXPECT_EQ(list.Batches().size(), 2u) << "all blocks, then all letters";
    // The lid covers the text in the middle. In the batch of the other blocks it would be painted
    // before that text, so it needs a third one.
    AddBlock("lid", 0, {0, 1, 0});
    Update();
    EXPECT_EQ(list.Batches().size(), 3u) << "one lies over a text";
}

TEST_F(PaintTest, DepthsOrderPanelsThenWidgets) {
    SceneObject& above = AddPanel("Above", 5);
    // The blocks are created in the reverse of the expected order, so only their depths can put
    // them right.
    AddBlock("c", 0, {0, 0, 1}, &above);
    AddBlock("b", 0, {0, 1, 0}).SetDepth(1);
    AddBlock("a", 0, {1, 0, 0});
    auto order = [&] {
        Update();
        std::string all;
        // Red is the lowest byte of the packed colour and green the next, so a block with neither
        // must be the blue one.
        for (const Quad& quad : list.Quads()) all += quad.top & 0xFF ? 'a' : quad.top & 0xFF00 ? 'b' : 'c';
        return all;
    };
    EXPECT_EQ(order(), "abc");
    above.Get<UiPanel>()->SetDepth(-1);
    EXPECT_EQ(order(), "cab");
}

TEST_F(PaintTest, AModelStandsOnItsWidgetAndBelowWhatFollows) {
    Sprite &ground = AddBlock("ground", 0, {1, 0, 0}), &lid = AddBlock("lid", 250, {1, 0, 0});
    Update();
    EXPECT_EQ(list.Batches().size(), 1u);
    Update({&ground});
    // The number tells how many batches are painted before the model: the ground's comes first,
    // then the model, then the lid's.
    EXPECT_EQ(list.On(ground).batch, 1);
    EXPECT_EQ(list.Batches().size(), 2u) << "what follows must not slip under the model";
    EXPECT_EQ(list.BatchAt(lid.DrawOrder() - 1), 1);
    EXPECT_EQ(list.BatchAt(lid.DrawOrder() + 1), 2);
    SceneObject& stage = AddPanel("OnlyAModel", 3);
    Update({&ground});
    // The new panel has no quads of its own, so its model comes after both existing batches.
    EXPECT_EQ(list.InFrontOf(stage.Get<UiPanel>()).batch, 2) << "over all the panels below its own";
}

TEST_F(PaintTest, AHiddenPanelCostsNothingAndANestedOneIsCutByBoth) {
    UiPanel& outer = *panel->Get<UiPanel>();
    outer.SetClipping(true);
    outer.SetClipSize({200, 200});
    SceneObject& inner = world.Create("Inner", panel);
    inner.SetLocalPosition({50, 0, 0});
    UiPanel& window = inner.Add<UiPanel>();
    window.SetClipping(true);
    window.SetClipSize({200, 100});
    AddBlock("block", 0, {1, 0, 0}, &inner);
    Update();
    Vec4 clip = list.Panels()[2].clip;
    // Seen from the inner panel, which sits 50 to the right, the outer window spans -150 to 50 and
    // its own -100 to 100. Both allow -100 to 50 across and, with the lower window, -50 to 50
    // upwards.
    EXPECT_NEAR(glm::distance(clip, Vec4(-100, -50, 50, 50)), 0, 0.01f);
    outer.SetAlpha(0);
    Update();
    EXPECT_TRUE(list.Quads().empty());
}

TEST_F(PaintTest, OfAListOnlyTheRowsNearItsWindowArePaintedAndAllAreMeasured) {
    constexpr int count = 200;
    UiPanel& window = *panel->Get<UiPanel>();
    window.SetClipping(true);
    window.SetClipSize({400, 400});
    ScrollView& scroll = panel->Add<ScrollView>();
    Widget& rows = Add("Rows", {0, 0});
    rows.stack = Stack::down;
    rows.pin = {{0, 1}, true};
    rows.inside = true;
    // The layout fields were set directly, so the widget has to be told.
    rows.RulesChanged();
    // The red byte holds the row's number, which is read back from the quads below.
    for (int i = 0; i < count; ++i) AddBlock("row", 0, {float(i) / 255, 0, 0}, &rows.Owner());
    // The tail is as high as its row but sits 40 lower, so it adds 40 to the 20,000 units of the
    // rows.
    AddBlock("tail", 0, {1, 0, 0}, rows.Owner().ChildAt(count - 1)).Owner().SetLocalPosition({0, -40, 0});
    // The rows get their places in a frame, so the bounds cannot be measured earlier.
    world.Frame(1 / 60.f);
    EXPECT_NEAR(scroll.Bounds().Size().y, count * 100 + 40, 0.1f) << "what hangs out at the end counts";
    const auto painted = [&] {
        Update();
        std::set<int> numbers;
        for (const Quad& quad : list.Quads()) numbers.insert(int(quad.top & 0xFF));
        return numbers;
    };
    // A few neighbours outside the window may be painted too, hence a superset here and an upper
    // limit of eight quads.
    EXPECT_THAT(painted(), testing::IsSupersetOf({0, 1, 2, 3}));
    EXPECT_LE(list.Quads().size(), 8u);
    scroll.MoveRelative({0, 5030});
    // The window now spans 5030 to 5430, which touches rows 50 to 54.
    EXPECT_THAT(painted(), testing::IsSupersetOf({50, 51, 52, 53, 54}));
    EXPECT_LE(list.Quads().size(), 8u);
}

}  // namespace engine
