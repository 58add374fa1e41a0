/*
 * Scrolls lists inside a clipped window and checks which records can be seen, how the list comes
 * to rest, and where a grid puts its children. A few row objects serve any number of records: when
 * a row gets a new place, WrapContent calls Records::Fill, which writes the place into the row's
 * name. Seen then compares names with positions, so a row that was moved but not refilled shows
 * up. Tests call Begin to choose direction and start, then Make to create the rows, and then
 * scroll directly or with simulated touches.
 */
#include <map>
#include "Desk.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/list/CentreOnChild.h"
#include "engine/ui/list/Grid.h"
#include "engine/ui/list/ScrollView.h"
#include "engine/ui/list/WrapContent.h"

namespace engine {

/// Names each row after the record that it shows.
class Records : public Component {
    struct Description;

public:
    void Fill(SceneObject& row, int place) {
        // The name is the only trace of the record, and Seen relies on it.
        row.name = std::to_string(place);
        ++filled;
    }
    int filled = 0;
};
DESCRIBE(Records) {}

constexpr int ROW = 150;

/// A list window with room for four rows, or four cards side by side. With `inMiddle` the first record starts in the window's middle.
struct ListTest : Desk {
    ListTest() {
        window = &panel->Add<ScrollView>();
        UiPanel& clip = *panel->Get<UiPanel>();
        clip.SetClipping(true);
        // Exactly four rows fit, 600 units, in either direction.
        clip.SetClipSize({4 * ROW, 4 * ROW});
        SceneObject& holder = world.Create("Rows", panel);
        records = &holder.Add<Records>();
        rows = &holder.Add<WrapContent>();
        rows->itemSize = ROW;
        rows->onFill = {records, &Records::Fill};
        Begin(false, false);
    }
    void Begin(bool isLevel, bool inMiddle) {
        // The window reaches 300 units from its middle and half a row is 75, so a first row
        // centred at 225 touches the window's edge.
        const float start = inMiddle ? 0 : 1.5f * ROW;
        window->movement = isLevel ? ScrollMovement::horizontal : ScrollMovement::vertical;
        rows->Owner().SetLocalPosition(isLevel ? Vec3(-start, 0, 0) : Vec3(0, start, 0));
    }
    /// Creates as many rows as the game does: those that fit, and four more.
    void Make(int count) {
        // A row that is never filled keeps the name "?" and fails in Seen.
        for (int i = 0; i < std::min(count, 4 + 4); ++i) { Add("?", {ROW, ROW}, &rows->Owner()); }
        // The count has to be set before Refresh, which places and fills the rows by it.
        rows->count = count;
        rows->Refresh();
    }
    /// Lists the records in the window, in order. Fails if one is missing, shown twice or misplaced.
    std::string Seen() {
        const WrapContent::Range range = rows->Window();
        std::map<int, std::string> names;
        for (SceneObject& row : rows->Owner().Children()) {
            const Vec3 at = row.LocalPosition();
            // Rows run downwards, so y is negated: a row at y = -450 has place 3.
            const float along = window->movement == ScrollMovement::horizontal ? at.x : -at.y;
            const int place = int(std::lround(along / ROW));
            EXPECT_EQ(row.name, std::to_string(place));
            EXPECT_TRUE(names.emplace(place, row.name).second) << place << " is there twice";
        }
        std::string all;
        for (int place = 0; place < rows->count; ++place) {
            // A record reaches half a row to either side of its position: place 2 covers 225 to
            // 375.
            const float low = (float(place) - 0.5f) * ROW, high = low + ROW;
            // Records that reach into the window by less than one unit do not count. At the start
            // the window ends at 525, just where place 4 begins, and without this tolerance that
            // record would be demanded too.
            if (high < range.start + 1 || low > range.end - 1) continue;
            EXPECT_TRUE(names.contains(place)) << place << " is missing";
            all += std::to_string(place) + " ";
        }
        return all;
    }
    ScrollView* window;
    WrapContent* rows;
    Records* records;
};

TEST_F(ListTest, AListOfAnyLengthIsWhole) {
    struct Case {
        int count;
        const char *start, *end;  // what is visible there
    };
    // The lengths cover no record, fewer than the window holds, one more than it holds, and far
    // more than there are row objects.
    static constexpr Case cases[] = {{0, "", ""},
                                     {1, "0 ", "0 "},
                                     {2, "0 1 ", "0 1 "},
                                     {5, "0 1 2 3 ", "1 2 3 4 "},
                                     {100, "0 1 2 3 ", "96 97 98 99 "},
                                     {10'000, "0 1 2 3 ", "9996 9997 9998 9999 "}};
    Frames(1);
    for (bool isLevel : {false, true}) {
        for (const auto& [count, start, end] : cases) {
            SCOPED_TRACE(std::to_string(count) + (isLevel ? " cards" : " rows"));
            while (rows->Owner().ChildCount()) world.DestroyNow(*rows->Owner().ChildAt(0));
            // The position is set anew because the previous case has scrolled the same holder.
            Begin(isLevel, false);
            Make(count);
            EXPECT_EQ(Seen(), start);
            // The steps add up, as each starts where the last one was brought back to. 1e5 rows
            // are 15,000,000 units, which a float still counts in whole units.
            for (float way : {0.4f, 3.7f, 40.f, 1e5f, -0.3f, -2.f, -1e5f}) {  // in rows; may go beyond both ends
                rows->Scroll(way * ROW);
                // Called for its checks alone: even beyond an end no row may be misplaced or
                // doubled.
                Seen();
                window->RestrictWithinBounds(true);
                EXPECT_EQ(Seen().empty(), count == 0);
                if (way == 1e5f) { EXPECT_EQ(Seen(), end); }
            }
            EXPECT_EQ(Seen(), start);
            // Rows are reused: 10,000 records still need no more than the eight objects that Make
            // created.
            EXPECT_LE(rows->Owner().ChildCount(), 8u);
        }
    }
}

TEST_F(ListTest, AFingerMovesItAndItSpringsBack) {
    Frames(1);
    Make(20);
    Finger(Touch::Pressed, 0, 0);
    // The content follows the finger one to one: 300 units up are two rows of 150.
    Finger(Touch::Moved, 0, 2 * ROW);
    EXPECT_EQ(Seen(), "2 3 4 5 ");
    Finger(Touch::Moved, 0, 0);
    // Pulls the list 200 units past its start, so that there is something to spring back from
    // after the release.
    Finger(Touch::Moved, 0, -200);
    Finger(Touch::Released, 0, -200);
    Frames(120);
    EXPECT_EQ(Seen(), "0 1 2 3 ");
    EXPECT_LT(glm::length(window->Correction()), 0.5f);
}

TEST_F(ListTest, AFingerThatStopsItClicksNoRow) {
    Frames(1);
    Make(100);
    for (SceneObject& row : rows->Owner().Children()) row.Add<Ear>();
    const auto heard = [&] {
        std::string all;
        // A row object changes its record while scrolling but keeps its Ear, so all rows are
        // asked. Each log is emptied as it is read, and the next call returns only what is new.
        for (SceneObject& row : rows->Owner().Children()) all += std::exchange(row.Get<Ear>()->heard, "");
        return all;
    };
    Finger(Touch::Pressed, 0, 0);
    for (float y : {100.f, 200.f, 300.f}) Finger(Touch::Moved, 0, y);
    Finger(Touch::Released, 0, 300);
    // Only five frames, so that the list is still gliding when the next touch comes.
    Frames(5);
    // Throws away what the fling itself caused.
    heard();
    Tap(0, 0);
    EXPECT_EQ(heard(), "press release ");
    // The list now stands still, so the same tap counts as a click.
    Tap(0, 0);
    EXPECT_EQ(heard(), "press release click ");
}

TEST_F(ListTest, AShortListStaysAtItsStart) {
    window->staysWhereAllFits = true;
    Frames(1);
    // Three rows take 450 of the 600 units, so there is nothing to scroll and the finger moves
    // nothing.
    Make(3);
    Finger(Touch::Pressed, 0, 0);
    Finger(Touch::Moved, 0, 200);
    EXPECT_EQ(Seen(), "0 1 2 ");
    EXPECT_EQ(panel->LocalPosition().y, 0);
}

TEST_F(ListTest, FilledBeforeItsStartItWaits) {
    rows->Owner().SetActive(false);
    Frames(2);
    EXPECT_FALSE(rows->IsPlaced());
    rows->Owner().SetActive(true);
    // Becoming active is not enough: the rows are placed in the frame that follows.
    EXPECT_FALSE(rows->IsPlaced());
    Frames(1);
    EXPECT_TRUE(rows->IsPlaced());
}

/// After any gesture a card comes to rest in the middle. A fling moves on by several cards, and both ends can be reached.
TEST_F(ListTest, ACardComesToTheMiddle) {
    Begin(true, true);
    CentreOnChild& centre = rows->Owner().Add<CentreOnChild>();
    Frames(1);
    Make(20);
    struct Case {
        const char* what;
        std::vector<float> way;  // x of the finger in each frame
        int frames;              // to wait before the next gesture
        const char* card;
    };
    // The gestures build on each other. 345 units are 2.3 cards, and as the finger then rests, the
    // nearest card, 2, wins. The fling aims at card 7, but after five frames the next touch stops
    // it near card 5. From there 1200 units back are eight cards, past the start, so card 0 is
    // left. The repeated positions let the finger's speed die down before the release.
    for (const Case& c : {Case{"drawn slowly", {-100, -200, -300, -345, -345, -345, -345, -345, -345, -345}, 200, "2"},
                          Case{"flung", {-40, -80, -120}, 5, "7"}, Case{"caught on its way", {}, 200, "5"},
                          Case{"beyond the start", {400, 800, 1200, 1200, 1200, 1200, 1200, 1200, 1200}, 200, "0"}}) {
        SCOPED_TRACE(c.what);
        Finger(Touch::Pressed, 0, 0);
        for (float x : c.way) Finger(Touch::Moved, x, 0);
        Finger(Touch::Released, c.way.empty() ? 0 : c.way.back(), 0);
        Frames(c.frames);
        ASSERT_TRUE(centre.Centred());
        EXPECT_EQ(centre.Centred()->name, c.card);
        // Only after the long wait may the card be at rest. After five frames it must still be on
        // its way, or there would be nothing to catch.
        EXPECT_EQ(std::abs(centre.Centred()->Position().x) < 0.001f, c.frames == 200);
    }
}

TEST_F(ListTest, ItsBarShowsThePlaceAndLeadsThere) {
    SceneObject& screen = Resources::Load<Template>("Examples/Friends")->Instantiate(root);
    ScrollView& view = *screen.GetBelow<ScrollView>();
    // Lets the screen settle before its start position is noted.
    Frames(40);
    ProgressBar* bar = screen.GetBelow<ProgressBar>();
    ASSERT_TRUE(bar);
    float start = view.Owner().LocalPosition().y;
    view.MoveRelative({0, 100});
    EXPECT_GT(bar->Value(), 0);
    // Works the other way round: the bar is set and the list has to follow, to its start at 0 and
    // to its end at 1.
    bar->SetValue(0);
    EXPECT_NEAR(view.Owner().LocalPosition().y, start, 1);
    bar->SetValue(1);
    // A small correction means that the list stops at its end and not beyond it.
    EXPECT_LT(glm::length(view.Correction()), 1);
    EXPECT_GT(view.Owner().LocalPosition().y, start + 100);
}

TEST_F(ListTest, TheKitsLongListBeginsUnderItsUpperEdge) {
    SceneObject& made = Resources::Load<Template>("Examples/Ranks")->Instantiate(root);
    WrapContent& content = *made.GetBelow<WrapContent>();
    Frames(30);
    // Multiplying by 360 turns world units into pixels from the screen's centre, whose upper edge
    // is at 360. The first row's centre lies 117 + 68 + 14 = 199 pixels below that edge and the
    // third's 471. The 272 between them are two rows of 136, and 68 is half of one.
    EXPECT_NEAR(content.Owner().ChildAt(0)->Position().y * 360, 360 - 117 - 68 - 14, 0.1f);
    EXPECT_NEAR(content.Owner().ChildAt(2)->Position().y * 360, 360 - 117 - 340 - 14, 0.1f);
    EXPECT_EQ(content.Owner().GetAbove<UiPanel>()->ClipSize(), Vec2(1232, 603));
}

TEST(Scroll, TheSpringCountsWholeMilliseconds) {
    // Each millisecond leaves 1 - 8 / 1000 = 0.992 of the distance, so 16 of them leave about
    // 0.88.
    EXPECT_NEAR(ScrollView::SpringRest(8, 0.016f), std::pow(0.992, 16), 1e-5);
    EXPECT_EQ(ScrollView::SpringRest(8, 0.0004f), 1) << "nothing moves";
    // Long frames are capped: without a limit, five seconds would leave far less than one.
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
    // With b hidden, c moves up to the second column and d begins the next row, 50 units lower.
    grid.Owner().Child("b")->SetActive(false);
    Frames(1);
    EXPECT_EQ(Places(grid.Owner()), "a0,0 c100,0 d0,-50 ");
    Add("e", {10, 10}, &grid.Owner());
    Frames(1);
    EXPECT_EQ(Places(grid.Owner()), "a0,0 c100,0 d0,-50 e100,-50 ") << "by itself when children come";
    grid.Owner().SetActive(false);
    grid.Owner().Child("a")->SetActive(false);
    // A hidden grid does not arrange itself in a frame, so the new order has to be requested.
    grid.Reposition();
    EXPECT_EQ(Places(grid.Owner()), "c0,0 d100,0 e0,-50 ") << "on request also while hidden";
}

}  // namespace engine
