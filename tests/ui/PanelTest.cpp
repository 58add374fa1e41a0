/*
 * Checks frame by frame how panels open, close and share the screen. TalkingPanel logs what
 * happens to it as frame:word, counted from TalkingPanel::since, and Told hands over that log and
 * empties it. PanelTest follows a single panel through its delay, its tweens and its end.
 * StackTest puts several on top of each other and looks at which are visible, whether touches are
 * blocked and what PopupControl still lists.
 */
#include <gmock/gmock.h>
#include "GameDesk.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/text/Random.h"
#include "engine/ui/tween/Tweens.h"

namespace pimlo {

using enum TYPE_POPUP;
using engine::world;

struct PanelTest : GameDesk {
    static float AlphaOf(BasePanel& panel) { return panel.Owner().Child("Part")->Get<engine::Widget>()->Alpha(); }
    static bool IsBlocked() { return PopupControl::IsBlockOpened(); }
};

TEST_F(PanelTest, OpensAFewFramesAfterItsCreation) {
    struct Case {
        bool alone, withTweens;
        const char* expected;
    };
    // With tweens, they start on frame 3 and end on frame 10, so opened comes 7 frames later than
    // without them. A panel that does not open alone waits for StartTweenDelay, whose callback
    // (here fill) runs before the tweens begin.
    for (auto [alone, withTweens, expected] : {
             Case{true, false, "0:OPEN 3:before 3:opened"},
             Case{true, true, "0:OPEN 3:TWEEN 10:TWEENED 10:opened"},
             Case{false, false, "0:OPEN 2:before 2:fill 3:opened"},
             Case{false, true, "0:OPEN 3:before 3:fill 3:TWEEN 10:TWEENED 10:opened"},
         }) {
        TalkingPanel::opensAlone = alone;
        TalkingPanel& panel = Open(setting, withTweens);
        if (!alone) panel.StartTweenDelay([] { TalkingPanel::Tell("fill"); });
        EXPECT_TRUE(IsBlocked());
        EXPECT_EQ(AlphaOf(panel), 0);
        EXPECT_FALSE(panel.Owner().Child("Part")->IsActive());
        Frames(12);
        EXPECT_EQ(Told(), expected);
        EXPECT_FALSE(IsBlocked());
        EXPECT_EQ(AlphaOf(panel), 0.5f);
        world.Destroy(panel.Owner());
        Frames(1);
    }
}

TEST_F(PanelTest, IsFirstSeenWhereItsTweensBegin) {
    for (const bool alone : {true, false}) {
        TalkingPanel::opensAlone = alone;
        TalkingPanel& panel = Open(setting, true);
        if (!alone) panel.StartTweenDelay();
        const engine::SceneObject& part = *panel.Owner().Child("Part");
        // Stops at the first frame that shows the part. Its scale must be 0 there, or the player
        // would see it flash at full size before the tween begins.
        for (int frame = 0; frame < 10 && !part.IsActive(); ++frame) Frames(1);
        EXPECT_TRUE(part.IsActive());
        EXPECT_EQ(part.LocalScale().x, 0);
        Frames(12);
        EXPECT_EQ(part.LocalScale().x, 1);
    }
}

TEST_F(PanelTest, ClosesByTheSameTweens) {
    TalkingPanel& panel = Open(setting, true);
    panel.OnClosePanel = [] { TalkingPanel::Tell("gone"); };
    Frames(12);
    Told();
    TalkingPanel::since = world.frame;
    panel.Close();
    panel.Close();  // a second tap
    EXPECT_TRUE(IsBlocked());
    Frames(4);
    EXPECT_TRUE(panel.IsClosing());
    Frames(12);
    // There is one UNTWEEN in spite of two calls. OnClosePanel runs before the panel's own CLOSE,
    // in the same frame.
    EXPECT_EQ(Told(), "3:UNTWEEN 9:gone 9:CLOSE");
    EXPECT_TRUE(PopupControl::Empty());
    EXPECT_FALSE(IsBlocked());
}

TEST_F(PanelTest, AskedToCloseWhileItOpensItOpensFirst) {
    TalkingPanel& panel = Open(setting, true);
    Frames(4);
    // Frame 4 lies between TWEEN at 3 and TWEENED at 10. The wish is kept until the panel is open;
    // closing then runs from frame 11 to 17, the same 6 frames as from 3 to 9 in a normal close.
    panel.Close();
    Frames(30);
    EXPECT_EQ(Told(), "0:OPEN 3:TWEEN 10:TWEENED 10:opened 11:UNTWEEN 17:CLOSE");
    EXPECT_FALSE(IsBlocked());
}

TEST_F(PanelTest, ThatOnlySleepsOpensAnew) {
    TalkingPanel& panel = Open(setting, true);
    // Without destroy, a closed panel is switched off and can be used again. It has to be
    // activated and initialised by hand and then opens without a second OPEN: the regex must match
    // the whole log, which therefore begins with 3:TWEEN.
    panel.destroy = false;
    Frames(12);
    panel.Owner().Child("Part")->Get<engine::Widget>()->SetAlpha(0.8f);
    panel.Close();
    Frames(12);
    EXPECT_FALSE(panel.Owner().IsActive());
    Told();
    TalkingPanel::since = world.frame;
    panel.Owner().SetActive(true);
    panel.Initialize();
    Frames(12);
    EXPECT_THAT(Told(), testing::MatchesRegex("3:TWEEN .*:TWEENED .*:opened"));
    // The panel restores the alpha that the part had before it closed, not the one from its
    // creation.
    EXPECT_EQ(AlphaOf(panel), 0.8f);
}

TEST_F(PanelTest, AnAnswerThatComesAfterItsEndDoesNotOpenIt) {
    TalkingPanel::opensAlone = false;
    TalkingPanel& panel = Open(gameReadyStage, true);
    panel.destroy = false;
    panel.Close();  // the player did not wait
    Frames(5);
    EXPECT_FALSE(panel.Owner().IsActive());
    // The panel was closed while it waited for this call. Coming late, the call must neither list
    // it again nor set the touch block.
    panel.StartTweenDelay();
    Frames(20);
    EXPECT_TRUE(PopupControl::Empty());
    EXPECT_FALSE(PopupControl::IsBlockOpened());
}

// ---- stack of panels

/// Opens panels by letter (capitals fill the screen) and closes them with '-'. A '+' lets only 4 frames pass. Returns the visible ones.
struct StackTest : GameDesk {
    std::string Play(const std::string& moves) {
        static const std::map<char, TYPE_POPUP> kinds{{'a', setting}, {'b', notice}, {'c', events}, {'W', coinShop}, {'V', cubeShop}};
        std::map<char, engine::Ref<BasePanel>> open;
        for (std::size_t i = 0; i < moves.size(); ++i) {
            if (moves[i] == '-')
                open[moves[++i]]->Close();
            else
                open[moves[i]] = &Open(kinds.at(moves[i]), true);
            // A '+' is skipped here by moving i on, and it shortens the wait. In ab-b+W, b is told
            // to close, 4 frames pass, and W opens while b is still on its way out.
            Frames(i + 1 < moves.size() && moves[i + 1] == '+' ? ++i, 4 : 20);
        }
        std::string seen;
        // The map is sorted, capitals before small letters, so W and b give Wb in whatever order
        // they were opened.
        for (auto& [letter, panel] : open)
            if (panel && panel->Owner().IsActive()) seen += letter;
        EXPECT_FALSE(PopupControl::IsBlockOpened()) << moves;
        for (auto& [letter, panel] : open)
            if (panel) world.Destroy(panel->Owner());
        Frames(1);
        return seen;
    }
};

TEST_F(StackTest, AWholeScreenHidesWhatLiesBelow) {
    // In aWbV-V, closing V brings back W and b but leaves a hidden below W. In aW-a-W, a is closed
    // while it is covered and must not return when W goes.
    const std::pair<const char*, const char*> cases[] = {
        {"ab", "ab"},       {"abW", "W"},    {"abW-W", "ab"},   {"aWbV", "V"}, {"aWbV-V", "Wb"},  // down to the next whole screen
        {"abWc", "Wc"},     {"abWc-W", "c"},                                                      // still covered by a dialog ...
        {"abWc-W-c", "ab"},                                                                       // ... and seen again after it
        {"aW-a-W", ""},     {"ab-b+W", "W"}, {"ab-b+W-W", "a"},                                   // one on its way out is gone for good
    };
    for (auto [moves, seen] : cases) EXPECT_EQ(Play(moves), seen) << moves;
}

TEST_F(StackTest, AWholeScreenHidesWhatLiesBelowWhileItOpensAndCloses) {
    const BasePanel& below = Open(setting);
    Frames(5);
    BasePanel& screen = Open(coinShop, true);
    // Frame 5 lies in the middle of the tweens, here as well as after the Close. What is below
    // must be hidden before they end, and must not return while they run backwards.
    Frames(5);
    EXPECT_FALSE(screen.IsTweenCompleted());
    EXPECT_FALSE(below.Owner().IsActive());
    Frames(20);
    screen.Close();
    Frames(5);
    EXPECT_TRUE(screen.IsClosing());
    EXPECT_FALSE(below.Owner().IsActive());
    Frames(20);
    EXPECT_TRUE(below.Owner().IsActive());
}

/// A panel that prepares a game may start it when it is covered.
TEST_F(StackTest, TheSceneMayChangeWhenAScreenOpens) {
    BasePanel& ready = Open(gameReadyStage, true);
    Frames(20);
    ready.OnClosePanel = [] { PopupControl::Clear(); };  // as every change of scene does
    ready.Close();
    // It opens in the same frame as the Close, so Clear empties the stack while this screen is on
    // its way. It has to finish opening all the same.
    BasePanel& screen = Open(coinShop, true);
    Frames(20);
    EXPECT_TRUE(screen.IsTweenCompleted());
    EXPECT_TRUE(screen.Owner().IsActive());
    world.Destroy(screen.Owner());
}

TEST_F(StackTest, ConfettiBurstsOnceAlsoIfAScreenCoversItForAWhile) {
    BasePanel& below = Open(setting);
    Frames(5);
    engine::SceneObject& place = world.Create("Confetti", &below.Owner());
    const auto& confetti = place.Add<engine::ParticleSystem>();
    // Being uncovered makes the confetti active again, but that must not set it off. In the second
    // round it is also put away while covered. Switching the place itself off and on is what
    // starts it.
    for (const bool isPutAway : {false, true}) {
        BasePanel& screen = Open(coinShop);
        Frames(5);
        EXPECT_FALSE(below.Owner().IsActive());
        if (isPutAway) place.SetActive(false);
        screen.Close();
        Frames(5);
        EXPECT_TRUE(below.Owner().IsActive());
        EXPECT_FALSE(confetti.IsPlaying());
        place.SetActive(false);
        place.SetActive(true);
        EXPECT_TRUE(confetti.IsPlaying()) << "the next occasion";
    }
}

TEST_F(StackTest, APanelThatOpensTwiceIsThereOnce) {
    for (TYPE_POPUP kind : {coinShop, setting}) {
        BasePanel &below = Open(notice), &panel = Open(kind, true);
        Frames(20);
        // The panel is already listed. A second entry would survive the Close, and the top would
        // then not be the panel below.
        panel.Initialize();  // as panels do that belong to their scene
        panel.StartTweenDelay();
        Frames(20);
        EXPECT_TRUE(panel.Owner().IsActive());
        EXPECT_FALSE(PopupControl::IsBlockOpened());
        panel.Close();
        Frames(20);
        EXPECT_EQ(PopupControl::GetTopPopup(), &below);
        EXPECT_TRUE(below.Owner().IsActive());
        below.Close();
        Frames(20);
        EXPECT_TRUE(PopupControl::Empty());
    }
}

TEST_F(StackTest, WhatHidItselfStaysHidden) {
    BasePanel &hud = Open(gameUiStage), &dialog = Open(setting);
    Frames(5);
    // Closing the dialog may bring back what the stack has hidden, but the hud hid on its own
    // account.
    hud.Hide();
    dialog.Close();
    Frames(5);
    EXPECT_FALSE(hud.Owner().IsActive());
}

TEST_F(StackTest, OnlyTheLowestWholeScreenTells) {
    BasePanel &lower = Open(coinShop), &upper = Open(cubeShop);
    Frames(5);
    EXPECT_THAT(Told(), testing::HasSubstr("3:WHOLE"));
    upper.Close();
    Frames(5);
    // HasSubstr would also find UNWHOLE, so this rules out both words: the lower screen still
    // covers everything when the upper one goes.
    EXPECT_THAT(Told(), testing::Not(testing::HasSubstr("WHOLE")));
    lower.Close();
    Frames(5);
    EXPECT_THAT(Told(), testing::HasSubstr("UNWHOLE"));
}

TEST_F(StackTest, EachPopupHasAHundredDepthsAndItsOwnPlace) {
    std::vector<BasePanel*> panels;
    for (TYPE_POPUP kind : {setting, notice, events}) panels.push_back(&Open(kind));
    for (int depth : {5, 1, 3}) world.Create("Layer", &panels[2]->Owner()).Add<engine::UiPanel>().SetDepth(depth);
    auto depths = [&] {
        std::vector<int> all;
        for (auto* layer : panels[2]->Owner().GetAllBelow<engine::UiPanel>()) all.push_back(layer->Depth());
        return all;
    };
    Frames(4);
    // As the third panel it gets 300. Its layers are numbered by rank, not by their own depths: 5,
    // 1, 3 become 303, 301, 302. Once the middle panel has gone it moves down to 200, and from z
    // -3000 to -1500, which is 1500 for a place.
    EXPECT_THAT(depths(), testing::ElementsAre(300, 303, 301, 302));
    EXPECT_EQ(panels[2]->Owner().LocalPosition().z, -3000);
    panels[1]->Close();
    Frames(4);
    EXPECT_THAT(depths(), testing::ElementsAre(200, 203, 201, 202));
    EXPECT_EQ(panels[2]->Owner().LocalPosition().z, -1500);
}

TEST_F(StackTest, HoweverHastyThePlayerNothingStaysBehind) {
    const std::vector kinds{setting, notice, events, coinShop, cubeShop, normalConfirm};
    for (std::uint64_t seed = 1; seed <= 300; ++seed) {
        engine::Random::Seed(seed);
        std::string moves;
        std::vector<engine::Ref<BasePanel>> open;
        for (int i = 0; i < 12; ++i) {
            // The upper bound is excluded. Moves 0 to 2 open a panel (0 without tweens), 3 closes
            // one, 4 destroys one without a tween, and 5 closes the topmost. The seed fixes the
            // whole course, so a failure can be repeated from its message.
            const int move = engine::Random::Range(0, 6);
            BasePanel* one = open.empty() ? nullptr : open[std::size_t(engine::Random::Range(0, int(open.size())))].Get();
            if (move < 3) open.push_back(&Open(kinds[std::size_t(engine::Random::Range(0, int(kinds.size())))], move > 0));
            if (move == 3 && one) one->Close();
            if (move == 4 && one) one->DestroyWithoutTween();
            if (move == 5 && PopupControl::GetTopPopup()) PopupControl::GetTopPopup()->Close();
            moves += char('0' + move);
            Frames(engine::Random::Range(0, 9));
        }
        Frames(15);
        for (auto& panel : open)
            if (panel) panel->Close();
        Frames(30);
        for (auto& panel : open) EXPECT_FALSE(panel) << seed << ": " << moves;
        EXPECT_TRUE(PopupControl::Empty()) << seed << ": " << moves;
        EXPECT_FALSE(PopupControl::IsBlockOpened()) << seed << ": " << moves;
        if (HasFailure()) break;
    }
}

TEST_F(StackTest, APanelThatDiesWithItsSceneLeavesNoHole) {
    BasePanel& late = Open(setting);
    // Clear forgets the panel before its opening on frame 3 but does not destroy it. When it is
    // destroyed after that time, no entry may remain.
    PopupControl::Clear();  // the scene ends while the panel prepares
    Frames(4);
    world.Destroy(late.Owner());
    Frames(1);
    EXPECT_TRUE(PopupControl::Empty());
}

}  // namespace pimlo
