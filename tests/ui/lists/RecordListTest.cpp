/*
 * Drives the scrolling lists, the page view and the tabs with numbers as records, so that a
 * label's text tells which record its row shows. The constructor registers small templates as
 * text; a list test calls Open with a template's name, fills the list with Show, lets frames pass
 * and reads the window back with Seen, which also fails on gaps and doubles. Close destroys what
 * Open made, so the pointers set by Open must not be used after it. The tests of pages, tabs and
 * stray content build their own objects.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include "../GameDesk.h"
#include "Allocations.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/ScrollView.h"
#include "engine/ui/list/WrapContent.h"
#include "engine/ui/paint/PaintList.h"
#include "ui/lists/PageViewBase.h"
#include "ui/lists/ScrollViewBase.h"
#include "ui/lists/TabView.h"

namespace pimlo {

using engine::SceneObject;
using engine::ScrollView;
using engine::Touch;
using engine::world;
using engine::WrapContent;

/// Shows a number.
class ItemNumber : public RowOf<int> {
    struct Description;
    void Show(int& number) override { label->SetText(std::to_string(number)); }
    // Filled from the template, where "label=." names the row's own object; that is why Seen() can
    // ask the row itself for its label.
    engine::Ref<engine::Label> label;
};
class ItemNumberCell : public CellOf<int> {
    struct Description;
    void Show(int& number) override { Owner().Get<engine::Label>()->SetText(std::to_string(number)); }
};
/// Moves its parts away from the middle of the list.
class ItemAside : public RowOf<int> {
    struct Description;
    // Nothing to show, since the test of this row looks only at the position of its Price part.
    void Show(int&) override {}
};
DESCRIBE(ItemNumber) { FIELDS(label); }
DESCRIBE(ItemAside) {}
DESCRIBE(ItemNumberCell) {}

/// Templates for lists of rows, of cards, and of cards with one in the middle. Four items of 150 units fit into the window.
struct RecordListTest : GameDesk {
    RecordListTest() {
        engine::Problems problems;
        // Rows scrolls down and Cards to the side, both 630 units long in that direction. Middle
        // adds CentreOnChild and scaling by distance, and Aside takes over Middle and adds the two
        // marks from which the shift of a row's parts is measured.
        engine::Template::AddText(R"(
folder Scene/PanelItems
ItemNumber size=140,140
    + ItemNumber label=.
    + Label
ItemAside size=140,140
    + ItemAside moveLimitMark=Mark
    Mark at=-40,0
    Price pin=left at=20,0 size=10,10
ItemNumberCell size=50,50
    + ItemNumberCell
    + Label
folder Test
Rows size=600,630
    + ScrollViewBase wrapContent=Inner scrollView=Window nothing=Nothing
    Window fill=0,0,0,0
        + UiPanel clip=1
        + ScrollView
        Inner size=600,150 pin=top at=0,-90
            + WrapContent itemSize=150
    Nothing
Cards size=630,600
    + ScrollViewBase wrapContent=Inner scrollView=Window nothing=Nothing
    Window fill=0,0,0,0
        + UiPanel clip=1
        + ScrollView movement=horizontal
        Inner size=150,600 pin=left at=90,0
            + WrapContent itemSize=150
    Nothing
Middle size=630,600
    + ScrollViewBase wrapContent=Inner scrollView=Window itemScaleAct=1 distLimit=0.4
    Window fill=0,0,0,0
        + UiPanel clip=1
        + ScrollView movement=horizontal
        Inner size=150,600 pin=centre
            + WrapContent itemSize=150
            + CentreOnChild
Aside : Middle
    & ScrollViewBase itemDistanceAct=1 centerMark=Near maxDistanceMark=Far
    Near pin=centre size=10,10
    Far pin=right size=10,10
)",
                                  problems);
        // A mistake in the templates fails the test with its own line of text, before a list
        // behaves oddly because of it.
        for (const std::string& line : problems.lines) ADD_FAILURE() << line;
    }
    void Open(const std::string& name) {
        opened = &engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>("Test/" + name));
        list = opened->GetBelow<ScrollViewBase>();
        view = opened->GetBelow<ScrollView>();
        wrap = opened->GetBelow<WrapContent>();
    }
    void Close() { world.DestroyNow(*opened); }

    // Numbers(3, 7) gives 7, 8, 9, and a count of 0 gives an empty list.
    static std::vector<int> Numbers(int count, int first = 0) {
        std::vector<int> numbers;
        for (int i = 0; i < count; ++i) numbers.push_back(first + i);
        return numbers;
    }

    /// The range of records in the window, like "12-15". Fails if one is missing or shown twice.
    std::string Seen() {
        const WrapContent::Range window = wrap->Window();
        std::map<int, std::string> rows;
        for (SceneObject& row : wrap->Owner().Children()) {
            const auto at = row.LocalPosition();
            // Rows lie along negative y and cards along x, 150 units apart: y = -450 is place 3,
            // and so is x = 450. At place 0 both are 0, so the choice does not matter there.
            const int place = int(std::lround((std::abs(at.x) > 1 ? at.x : -at.y) / 150));
            EXPECT_TRUE(rows.emplace(place, row.Get<engine::Label>()->Text()).second) << place << " twice";
        }
        std::string first, last;
        for (int place = 0; place < int(list->itemDataList.size()); ++place) {
            // Positions are those of item centres, and 74 instead of the half size 75 keeps an
            // item that merely touches the edge from counting. With card 50 in the middle of a 630
            // wide window, the window runs from 7185 to 7815: card 48 reaches 7274 and counts,
            // card 47 ends at 7124 and does not.
            if (float(place) * 150 + 74 < window.start || float(place) * 150 - 74 > window.end) continue;
            const int number = static_cast<RowOf<int>::Data&>(*list->itemDataList[std::size_t(place)]).record;
            // A place without a row yields an empty string here, which matches no number, so a gap
            // fails the test.
            EXPECT_EQ(rows[place], std::to_string(number));
            if (first.empty()) first = rows[place];
            last = rows[place];
        }
        // Just "-" if no record is in the window, as with an empty list.
        return first + "-" + last;
    }

    SceneObject* opened = nullptr;
    ScrollViewBase* list = nullptr;
    ScrollView* view = nullptr;
    WrapContent* wrap = nullptr;
};

TEST_F(RecordListTest, ShowsAnyNumberWithAFewRows) {
    struct Case {
        int count;
        // Row objects that exist, not records: 10,000 records must do with 8, at the start as well
        // as at the end.
        std::size_t rows;
        const char *start, *end;
    };
    for (const char* kind : {"Rows", "Cards"}) {
        for (const Case& c : {Case{0, 0, "-", "-"}, Case{1, 1, "0-0", "0-0"}, Case{2, 2, "0-1", "0-1"}, Case{5, 5, "0-4", "0-4"},
                              Case{10'000, 8, "0-4", "9995-9999"}}) {
            SCOPED_TRACE(std::string(kind) + " " + std::to_string(c.count));
            Open(kind);
            list->Show<ItemNumber>(Numbers(c.count));
            Frames(2);
            EXPECT_EQ(wrap->Owner().ChildCount(), c.rows);
            EXPECT_EQ(Part(*opened, "Nothing")->IsActive(), c.count == 0);
            EXPECT_EQ(view->IsActive(), c.count > 0) << "touches are for what stands in place of the rows";
            EXPECT_EQ(Seen(), c.start);
            view->SetScroll(1);
            EXPECT_EQ(Seen(), c.end);
            EXPECT_EQ(wrap->Owner().ChildCount(), c.rows);
            Close();
        }
    }
}

/// Changes a list while it is scrolling, and checks what it shows once it has come to rest.
TEST_F(RecordListTest, ChangesWhileItMoves) {
    struct Case {
        const char *what, *kind;
        int from;  // first record in the window when the list is flung
        std::function<void(ScrollViewBase&)> change;
        const char* after;
    };
    // Copies count and first into the inner function, since that one runs long after this call has
    // returned.
    const auto show = [](int count, int first) { return [=](ScrollViewBase& l) { l.Show<ItemNumber>(Numbers(count, first)); }; };
    // The first two cases and the removal of record 80 all come to rest at 13-17: a change that
    // leaves the visible places alone must not disturb the fling. Where the list becomes too
    // short, it has to stand at its new end instead.
    const std::vector<Case> cases{
        {"other records of the same number", "Rows", 0, show(100, 1000), "1013-1017"},
        {"more of them", "Rows", 0, show(10'000, 0), "13-17"},
        {"few are left: it stands at their end", "Rows", 50, show(10, 0), "5-9"},
        {"all fit into the window", "Rows", 50, show(3, 0), "0-2"},
        {"none is left", "Rows", 50, show(0, 0), "-"},
        {"one goes, below the window", "Rows", 0, [](auto& l) { l.RemoveData(80); }, "13-17"},
        {"from the start again", "Rows", 50, [](auto& l) { l.SetDataList(l.itemDataList, true); }, "0-4"},
        {"another card is wanted", "Middle", 0, [](auto& l) { l.CenterOnDirectly(70); }, "68-72"},
        {"few cards are left", "Middle", 50, show(10, 0), "7-9"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        Open(c.kind);
        list->Show<ItemNumber>(Numbers(100));
        Frames(2);
        wrap->Scroll(float(c.from) * 150);
        const bool isLevel = view->movement == engine::ScrollMovement::horizontal;
        Finger(Touch::Pressed, 0, 0);
        // Three quick moves and a release fling the list towards higher records: to the left for
        // cards, upwards for rows.
        for (float way : {100.f, 200.f, 300.f}) Finger(Touch::Moved, isLevel ? -way : 0, isLevel ? 0 : way);
        Finger(Touch::Released, isLevel ? -300 : 0, isLevel ? 0 : 300);
        // The result of Seen() is dropped; it is called for its checks, so that no frame on the
        // way shows a gap or a double.
        for (int i = 0; i < 3; ++i) Frames(1), Seen();
        c.change(*list);
        for (int i = 0; i < 240; ++i) Frames(1), Seen();
        EXPECT_EQ(Seen(), c.after);
        Close();
    }
}

TEST_F(RecordListTest, GoesWhereItIsSent) {
    struct Case {
        const char *what, *kind;
        std::function<void(ScrollViewBase&)> go;
        const char* seen;
        bool early = true;  // also works before the window has a size
    };
    const std::vector<Case> cases{
        {"a row below, just into sight", "Rows", [](auto& l) { l.SortToShowPerfectly(40); }, "36-40"},
        {"and back to one above", "Rows", [](auto& l) { l.SortToShowPerfectly(40), l.SortToShowPerfectly(20); }, "20-24", false},
        {"one that is seen already", "Rows", [](auto& l) { l.SortToShowPerfectly(2); }, "0-4"},
        {"one that does not exist", "Rows", [](auto& l) { l.SortToShowPerfectly(100), l.CenterOnDirectly(-1), l.RemoveData(777); }, "0-4"},
        {"the last, as far as the list goes", "Rows", [](auto& l) { l.CenterOnDirectly(99); }, "95-99"},
        {"the last, into the middle", "Middle", [](auto& l) { l.CenterOnDirectly(99); }, "97-99"},
        {"one on", "Middle", [](auto& l) { l.CenterOnDirectly(50), l.CenterOnNext(); }, "49-53", false},
        {"one beyond the end", "Middle", [](auto& l) { l.CenterOnDirectly(99), l.CenterOnNext(); }, "97-99", false},
    };
    for (const Case& c : cases) {
        // With 0 frames the list is filled and sent before its first frame, so the wish has to be
        // kept until the window is laid out.
        for (int frames : {0, 1}) {
            if (frames == 0 && !c.early) continue;
            SCOPED_TRACE(c.what);
            Open(c.kind);
            Frames(frames);
            list->Show<ItemNumber>(Numbers(100));
            c.go(*list);
            Frames(3);
            EXPECT_EQ(Seen(), c.seen);
            Close();
        }
    }
}

TEST_F(RecordListTest, MayCloseAtAnyMoment) {
    const auto drag = [this] {
        Frames(2);
        Finger(Touch::Pressed, 0, 0);
        // Moves on both axes at once, so the same drag works for Rows and for Middle.
        for (float way : {100.f, 200.f, 300.f}) Finger(Touch::Moved, -way, way);
    };
    struct Case {
        const char* what;
        std::function<void()> before;
    };
    for (const Case& c : {Case{"before it has begun", [] {}}, Case{"under the finger", drag},
                          Case{"while it runs on",
                               [&] {
                                   drag();
                                   Finger(Touch::Released, -300, 300);
                               }},
                          Case{"when a card comes to the middle", [&] {
                                   // Closes the list from within its own callback, so the code
                                   // that called it must cope with the list being gone when it
                                   // returns.
                                   list->onFocusItem = [this](ScrollViewItemBase&) { Close(); };
                                   drag();
                                   Finger(Touch::Released, -300, 300);
                               }}}) {
        for (const char* kind : {"Rows", "Middle"}) {
            SCOPED_TRACE(std::string(c.what) + " " + kind);
            Open(kind);
            engine::Ref<ScrollViewBase> alive = list;
            list->Show<ItemNumber>(Numbers(100));
            c.before();
            // The callback may have closed it already; a second Close would use a destroyed
            // object. The Ref turns false when the list goes.
            if (alive) Close();
            EXPECT_FALSE(alive);
            Frames(10);
            // Frames and a late release of the finger must not reach the list that has gone.
            Finger(Touch::Released, 0, 0);
        }
    }
}

TEST_F(RecordListTest, ALargerWindowGetsMoreCards) {
    Open("Cards");
    list->Show<ItemNumber>(Numbers(100));
    Frames(2);
    EXPECT_EQ(Seen(), "0-4");
    opened->Get<engine::Widget>()->SetSize({1230, 600});
    Frames(3);
    EXPECT_EQ(Seen(), "0-8");
    // 600 units more are four more cards of 150, on top of the 8 that a window of 630 needs.
    EXPECT_EQ(wrap->Owner().ChildCount(), 12u);
}

TEST_F(RecordListTest, TheMiddleCardIsTheLargest) {
    Open("Middle");
    std::string focused;
    list->onFocusItem = [&](ScrollViewItemBase& card) { focused = std::to_string(card.GetDataID()); };
    // The second argument is the card to begin with, here the one in the middle.
    list->Show<ItemNumber>(Numbers(20), 7);
    Frames(3);
    EXPECT_EQ(focused, "7");
    for (const auto& card : list->itemList) {
        // The middle card has away = 0 and near = 1, which gives a scale of 2. Its neighbour is
        // 150 / 360 = 0.417 away, beyond the limit of 0.4, so near is 0 and the scale stays 1.
        const float away = float(std::abs(card->GetDataID() - 7)) * 150 / 360, near = std::max(1 - away / 0.4f, 0.f);
        EXPECT_NEAR(card->Owner().LocalScale().x, 1 + near * near, 0.001f) << card->GetDataID();
    }
}

TEST_F(RecordListTest, RowsMoveTheirPartsAwayFromTheMiddle) {
    Open("Aside");
    list->Show<ItemAside>(Numbers(20), 7);
    Frames(3);
    for (const auto& card : list->itemList) {
        // 315 is half the window's width, and the shift stops growing there. Card 8 has away = 150
        // / 315 = 0.476, so its part stands at -70 + 20 + 19 = -31; card 10 would have 1.43 and is
        // held at 1, which gives -10. The -70 is the left edge of a card 140 wide, and 40 is the
        // distance of its Mark.
        const float away = std::clamp(float(card->GetDataID() - 7) * 150 / 315, -1.f, 1.f);
        EXPECT_NEAR(Part(card->Owner(), "Price")->LocalPosition().x, -70 + 20 + 40 * away, 0.1f) << card->GetDataID();
    }
}

/// Some lists sort their records again while they are shown.
TEST_F(RecordListTest, RecordsMayBeSortedAnew) {
    Open("Middle");
    list->Show<ItemNumber>(Numbers(20), 7);
    Frames(3);
    std::ranges::reverse(list->itemDataList);
    list->SetDataList(list->itemDataList);
    // The place in the middle stays 7, but after the reversal it holds record 19 - 7 = 12, with
    // two cards on either side.
    EXPECT_EQ(Seen(), "14-10");
    list->CenterOnDirectly(3);
    // Cards are asked for by their ID, which moves along with the record, while curCenterDataIndex
    // is a place: record 3 now stands at 19 - 3 = 16.
    EXPECT_EQ(list->curCenterDataIndex, 16);
    EXPECT_EQ(list->GetItem(3)->GetDataID(), 3);
    list->RemoveData(3);
    // Place 16 stays in the middle and now holds record 2, so places 14 to 18 show 5, 4, 2, 1, 0.
    EXPECT_EQ(Seen(), "5-0");
    list->itemDataList.resize(4);
    list->SetDataList(list->itemDataList);
    EXPECT_EQ(list->curCenterDataIndex, 3) << "the card that was in the middle has gone";
}

TEST_F(RecordListTest, ACardArrivesAlsoAfterItWasHidden) {
    Open("Middle");
    list->Show<ItemNumber>(Numbers(20), 7);
    Frames(3);
    list->CenterOn(9);
    Frames(3);
    // Hidden three frames after it set out for card 9; the way must be finished once the list is
    // shown again.
    opened->SetActive(false);
    Frames(1);
    opened->SetActive(true);
    Frames(120);
    EXPECT_NEAR(wrap->Window().Middle(), 9 * 150, 0.5f);
}

TEST_F(RecordListTest, ARowMayStandAlone) {
    auto& row = engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>("Scene/PanelItems/ItemNumber"));
    row.Get<ItemNumber>()->ShowAlone(250);
    EXPECT_EQ(row.Get<engine::Label>()->Text(), "250");
    EXPECT_EQ(row.Get<ItemNumber>()->Record(), 250);
    // There is no list around this row, and a click has to bear that.
    row.Get<ItemNumber>()->OnClick();
}

TEST_F(RecordListTest, AsksForNoMemoryWhileItMoves) {
    engine::PaintList paint;
    for (const char* kind : {"Rows", "Middle"}) {
        Open(kind);
        // 1000 to 9999 have four digits each, so no text grows while the rows change their
        // records.
        list->Show<ItemNumber>(Numbers(9000, 1000));
        Frames(3);
        std::size_t before = 0;
        for (int i = 0; i < 400; ++i) {
            if (i == 100) before = Allocations();  // by then each row has shown all digits
            wrap->Scroll(float(i % 200 - 60));
            Frames(1);
            // Painting is part of the loop, so it may not allocate either.
            paint.Update(*root->Get<engine::UiRoot>(), {});
        }
        EXPECT_EQ(Allocations(), before) << kind;
        Close();
    }
}

TEST_F(RecordListTest, TurnsPages) {
    engine::Problems problems;
    engine::Template::AddText(R"(
folder Test
Pages
    + PageViewBase btnFirstPage=First btnLastPage=Last btnPrevPage=Prev btnNextPage=Next lbPageInfo=Info grid=Cells itemMaxNumPerPage=3
    First
        + Button
    Last
        + Button
    Prev
        + Button
    Next
        + Button
    Info
        + Label
    Cells
        + Grid
)",
                              problems);
    auto& made = engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>("Test/Pages"));
    auto& pages = *made.Get<PageViewBase>();
    // Puts the whole state into one text: page info, visible cells, then the buttons that can be
    // pressed. "3 / 3: 6 First Prev" is the last page, with record 6 alone on it.
    const auto seen = [&] {
        std::string all = Part(made, "Info")->Get<engine::Label>()->Text() + ":";
        for (const auto& cell : pages.itemList)
            if (cell->Owner().IsActive()) all += " " + cell->Owner().Get<engine::Label>()->Text();
        for (const char* name : {"First", "Prev", "Next", "Last"})
            if (Part(made, name)->Get<engine::Button>()->IsEnabled()) all += std::string(" ") + name;
        return all;
    };
    const auto tap = [&](const char* name) { Part(made, name)->Get<engine::Button>()->OnClick(); };
    pages.Show<ItemNumberCell>(Numbers(0));
    EXPECT_EQ(seen(), "1 / 1:");
    pages.Show<ItemNumberCell>(Numbers(7));
    EXPECT_EQ(seen(), "1 / 3: 0 1 2 Next Last");
    tap("Next");
    EXPECT_EQ(seen(), "2 / 3: 3 4 5 First Prev Next Last");
    tap("Last");
    EXPECT_EQ(seen(), "3 / 3: 6 First Prev");
    pages.RemoveItem(6);
    // Six records fill two pages of three, so the third page is gone and the view falls back to
    // the second.
    EXPECT_EQ(seen(), "2 / 2: 3 4 5 First Prev");
    pages.Show<ItemNumberCell>(Numbers(1, 70));
    EXPECT_EQ(seen(), "1 / 1: 70");
    // The second cell is hidden now but keeps record 4 from the page 3 4 5 before.
    EXPECT_EQ(static_cast<ItemNumberCell&>(*pages.itemList[1]).Record(), 4) << "hidden cells still hear events";
}

TEST_F(RecordListTest, TheKitsTabsShowTheirPages) {
    auto& made = engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>("Samples/RowSample"));
    auto& tabs = *made.GetBelow<TabView>(true);
    int told = -1;
    tabs.onClickTab = [&](int tab) { told = tab; };
    for (int tab : {1, 2, 2, 0}) {
        tabs.Click_Tab(tab);
        EXPECT_EQ(told, tab);
        int place = 0;
        for (const char* page : {"Many", "Few", "None", "Pages"}) {
            const std::string pair = "Tab" + std::to_string(place + 1);
            EXPECT_EQ(Part(made, page)->IsActive(), place == tab);
            EXPECT_EQ(Part(*Part(made, pair), "On")->IsActive(), place == tab);
            // The step to the next place sits in this last comparison, so the checks above must
            // stay before it.
            EXPECT_EQ(Part(*Part(made, pair), "Off")->IsActive(), place++ != tab);
        }
    }
}

TEST_F(RecordListTest, ContentThatMayStraySpringsBack) {
    engine::Problems problems;
    engine::Template::AddText(
        "folder Test\nStray\n    + UiPanel clip=1\n    + ScrollView restrictWithinPanel=0\n    Rows\n        + CustomWrapContent count=9\n"
        "        Row\n            + Widget\n",
        problems);
    ASSERT_EQ(problems.lines, std::vector<std::string>{});
    auto& list = *engine::Resources::Load<engine::Template>("Test/Stray")->Instantiate(root).Get<engine::ScrollView>();
    Frames(2);
    // The template switches this off, yet with a CustomWrapContent inside it must be on again
    // after two frames.
    EXPECT_TRUE(list.restrictWithinPanel);
}

}  // namespace pimlo
