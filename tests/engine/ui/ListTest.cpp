#include "Desk.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/list/CentreOnChild.h"
#include "engine/ui/list/Grid.h"
#include "engine/ui/list/ScrollView.h"
#include "engine/ui/list/WrapContent.h"

namespace engine {

/// Shows records by number, as the game's lists do: |real index| is the record.
class Records : public Component {
    struct Description;

public:
    void Fill(SceneObject& row, int, int real) {
        row.name = std::to_string(std::abs(real));
        ++filled;
    }
    int filled = 0;
};
DESCRIBE(Records) {}

constexpr int ROW = 150;

struct ListTest : Desk {
    ListTest() {
        window = &panel->Add<ScrollView>();
        UiPanel& clip = *panel->Get<UiPanel>();
        clip.SetClipping(true);
        clip.SetClipSize({600, 4 * ROW});
        SceneObject& holder = world.Create("Rows", panel);
        holder.SetLocalPosition({0, 1.5f * ROW, 0});
        records = &holder.Add<Records>();
        rows = &holder.Add<WrapContent>();
        rows->itemSize = ROW;
        rows->onFill = {records, &Records::Fill};
    }
    /// As many rows as the game makes: what fits, and four.
    void Make(int count) {
        for (int i = 0; i < std::min(count, 4 + 4); ++i) { Add("?", {600, ROW}, &rows->Owner()); }
        rows->minIndex = std::min(-(count - 1), -1);
        rows->SortByName();
    }
    /// The records in the window, from top to bottom.
    std::string Seen() {
        std::map<float, std::string> names;
        float middle = panel->Get<UiPanel>()->ClipCorners()[0].y + 4 * ROW / 1280.f;
        for (SceneObject& row : rows->Owner().Children())
            if (std::abs(row.Position().y - middle) < 4 * ROW / 1280.f) names[-row.Position().y] = row.name;
        std::string all;
        for (auto& [y, name] : names) all += name + " ";
        return all;
    }
    /// In steps of a row, as the game jumps.
    void Scroll(int units) {
        for (int step = ROW; units > 0; units -= step) window->MoveRelative({0, float(std::min(step, units))});
    }
    ScrollView* window;
    WrapContent* rows;
    Records* records;
};

TEST_F(ListTest, AHundredRecordsNeedEightRows) {
    Frames(1);
    EXPECT_TRUE(rows->IsPlaced());
    Make(100);
    EXPECT_EQ(Seen(), "0 1 2 3 ") << "filled before the call returns";
    Scroll(96 * ROW);
    EXPECT_EQ(Seen(), "96 97 98 99 ");
    EXPECT_EQ(rows->Owner().ChildCount(), 8u);
    EXPECT_TRUE(window->restrictWithinPanel) << "here the list ends";
    EXPECT_LT(glm::length(window->Correction()), 0.5f);
    Scroll(ROW);
    EXPECT_NEAR(window->Correction().y, -ROW, 0.5f);
}

TEST_F(ListTest, AShortListStaysAtItsStart) {
    window->staysWhereAllFits = true;
    Frames(1);
    Make(3);
    EXPECT_EQ(Seen(), "0 1 2 ");
    EXPECT_TRUE(window->IsAllInside());
    Finger(Touch::Pressed, 0, 0);
    Finger(Touch::Moved, 0, 200);
    EXPECT_EQ(Seen(), "0 1 2 ");
}

TEST_F(ListTest, FilledBeforeItsStartItWaits) {
    rows->Owner().SetActive(false);
    Frames(2);
    EXPECT_FALSE(rows->IsPlaced());
    rows->Owner().SetActive(true);
    EXPECT_FALSE(rows->IsPlaced());
    Frames(1);
    EXPECT_TRUE(rows->IsPlaced());
}

TEST_F(ListTest, AFingerMovesItAndItSpringsBack) {
    Frames(1);
    Make(20);
    Finger(Touch::Pressed, 0, 0);
    Finger(Touch::Moved, 0, 2 * ROW);
    EXPECT_EQ(Seen(), "2 3 4 5 ");
    Finger(Touch::Moved, 0, 0);
    Finger(Touch::Moved, 0, -200);
    Finger(Touch::Released, 0, -200);
    Frames(120);
    EXPECT_EQ(Seen(), "0 1 2 3 ");
    EXPECT_LT(glm::length(window->Correction()), 0.5f);
}

TEST_F(ListTest, CentresTheNearestChildAfterADrag) {
    CentreOnChild& centre = rows->Owner().Add<CentreOnChild>();
    Frames(1);
    Make(20);
    Finger(Touch::Pressed, 0, 0);
    Finger(Touch::Moved, 0, 2.3f * ROW);
    Frames(10);
    Finger(Touch::Released, 0, 2.3f * ROW);
    Frames(200);
    ASSERT_TRUE(centre.Centred());
    EXPECT_NEAR(centre.Centred()->Position().y, 0, 0.001f);
}

TEST_F(ListTest, ItsBarShowsThePlaceAndLeadsThere) {
    SceneObject& screen = Resources::Load<Template>("Examples/CoinShop")->Instantiate(root);
    ScrollView& view = *screen.GetBelow<ScrollView>();
    ProgressBar* bar = screen.GetBelow<ProgressBar>();
    ASSERT_TRUE(bar);
    Frames(40);
    float start = view.Owner().LocalPosition().y;
    view.MoveRelative({0, 100});
    EXPECT_GT(bar->Value(), 0);
    bar->SetValue(0);
    EXPECT_NEAR(view.Owner().LocalPosition().y, start, 1);
    bar->SetValue(1);
    EXPECT_LT(glm::length(view.Correction()), 1);
    EXPECT_GT(view.Owner().LocalPosition().y, start + 100);
}

TEST_F(ListTest, TheKitsLongListBeginsUnderItsUpperEdge) {
    SceneObject& made = Resources::Load<Template>("Examples/Ranks")->Instantiate(root);
    WrapContent& content = *made.GetBelow<WrapContent>();
    Frames(30);
    EXPECT_NEAR(content.Owner().ChildAt(0)->Position().y * 640, 640 - 200 - 80 - 10, 0.1f);
    EXPECT_NEAR(content.Owner().ChildAt(2)->Position().y * 640, 640 - 200 - 400 - 10, 0.1f);
    EXPECT_EQ(content.Owner().GetAbove<UiPanel>()->ClipSize(), Vec2(720, 1080));
}

TEST(Scroll, TheSpringCountsWholeMilliseconds) {
    EXPECT_NEAR(ScrollView::SpringRest(8, 0.016f), std::pow(0.992, 16), 1e-5);
    EXPECT_EQ(ScrollView::SpringRest(8, 0.0004f), 1) << "nothing moves";
    EXPECT_EQ(ScrollView::SpringRest(8, 5), ScrollView::SpringRest(8, 1));
}

struct GridTest : Desk {
    static std::string Places(SceneObject& object) {
        std::string all;
        for (SceneObject& child : object.Children())
            if (child.IsSelfActive())
                all += child.name + std::to_string(int(child.LocalPosition().x)) + "," + std::to_string(int(child.LocalPosition().y)) + " ";
        return all;
    }
};

TEST_F(GridTest, HiddenChildrenLeaveNoGap) {
    Grid& grid = world.Create("Grid", panel).Add<Grid>();
    grid.cell = {100, 50}, grid.columns = 2;
    for (const char* name : {"a", "b", "c", "d"}) Add(name, {10, 10}, &grid.Owner());
    grid.Owner().Child("b")->SetActive(false);
    Frames(1);
    EXPECT_EQ(Places(grid.Owner()), "a0,0 c100,0 d0,-50 ");
    Add("e", {10, 10}, &grid.Owner());
    Frames(1);
    EXPECT_EQ(Places(grid.Owner()), "a0,0 c100,0 d0,-50 e100,-50 ") << "by itself when children come";
    grid.Owner().SetActive(false);
    grid.Owner().Child("a")->SetActive(false);
    grid.Reposition();
    EXPECT_EQ(Places(grid.Owner()), "c0,0 d100,0 e0,-50 ") << "on request also while hidden";
}

TEST_F(GridTest, ATableGivesEachItsOwnSize) {
    Table& table = world.Create("Table", panel).Add<Table>();
    table.columns = 2, table.gap = {10, 10};
    for (int width : {100, 60, 20, 40}) Add("w", {width, width}, &table.Owner());
    Frames(1);
    EXPECT_EQ(Places(table.Owner()), "w50,-50 w140,-30 w10,-120 w130,-130 ");
}

}  // namespace engine
