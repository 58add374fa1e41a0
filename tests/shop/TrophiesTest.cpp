/*
 * Drives the screens that hand out rewards and checks what the player really gets from
 * achievements, coupons, item cards, race rewards and promoted apps. A test opens a popup through
 * PopupControl, lets frames pass so that data and animations can arrive, presses buttons, and then
 * compares G, the popup state or the local server's records with the values from before. A Ref
 * turns empty once its panel is destroyed, which is how the tests see that a popup has gone.
 * PromotionControl and G are static state, so the promotion test empties what it has filled in.
 */
#include <httplib.h>
#include <algorithm>
#include "../ui/ServedDesk.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UiPanel.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPromotionReward.h"
#include "results/popups/PanelRaceClearReward.h"
#include "shop/trophies/PanelAchievement.h"
#include "shop/trophies/PanelPromotion.h"
#include "ui/doors/PanelSkillRewardItemDoor.h"
#include "ui/notices/CommonErrorPanel.h"
#include "ui/rewards/ItemRewardAct.h"

namespace pimlo {

using Status = TYPE_QUEST_STATUS;

/// Opens the panels for trophies, coupons and rewards as the game does, with the local server.
struct TrophiesTest : ServedDesk {
    /// Presses a button, and again if it is still visible, like an impatient player. False if it was not visible.
    static bool Press(BasePanel& panel, std::string_view name) {
        // Held as a Ref because the first click may destroy the button; the loop can then still
        // ask whether it exists.
        const engine::Ref<engine::SceneObject> button = Part(panel.Owner(), name);
        int pressed = 0;
        while (pressed < 2 && button && button->IsActive()) {
            button->Get<engine::Button>()->OnClick();
            ++pressed;
        }
        return pressed > 0;
    }
    // Copies the records, so a snapshot taken before a click keeps its values when the list is
    // filled again.
    static std::vector<DQuest> Shown(AchievementList& list) {
        std::vector<DQuest> quests;
        for (const auto& data : list.itemDataList) quests.push_back(static_cast<ItemAchievementList::Data&>(*data).record);
        return quests;
    }
    // Counts on the server instead of in the panel, so a reward that was only drawn as taken does
    // not pass.
    static int Closed() {
        int closed = 0;
        const engine::JsonValue quests = Server().Ask("QUEST");
        for (const auto& quest : quests["items"].Items()) closed += quest["status"].Int() == int(Status::close);
        return closed;
    }
};

TEST_F(TrophiesTest, ARewardIsTakenOnceAndTheNextStepComes) {
    engine::Ref<BasePanel> panel = PopupControl::OpenPopup(TYPE_POPUP::achievement);
    Frames(60);
    AchievementList& list = *panel->Owner().GetBelow<AchievementList>();
    const std::vector<DQuest> before = Shown(list);
    ASSERT_EQ(before.size(), 10u);  // one for each type
    const DQuest first = before.front();
    ASSERT_EQ(first.status, Status::clear);
    // The server may already hold closed quests, so only the difference counts.
    const int closed = Closed();

    ASSERT_TRUE(Press(*panel, "Take"));
    Frames(60);
    BasePanel* reward = PopupControl::GetTopPopup();
    ASSERT_EQ(reward->popupType, TYPE_POPUP::achievementReward);
    // Press may have clicked twice. Exactly one more closed quest shows that the second click took
    // nothing.
    EXPECT_EQ(Closed(), closed + 1);
    reward->Close();
    Frames(60);

    // The list belongs to the panel, so the panel must have outlived the reward popup before the
    // list is read again.
    ASSERT_TRUE(panel);
    const std::vector<DQuest> after = Shown(list);
    ASSERT_EQ(after.size(), before.size());
    // There is one quest for each type, so the type finds the successor of the quest that was
    // taken, and its limit must be higher.
    const auto next = std::ranges::find(after, first.questType, &DQuest::questType);
    EXPECT_GT(next->limit, first.limit);
    // The projection gives false for a clear quest and true for any other. As false sorts before
    // true, this holds only if all rewards that can be taken stand at the top.
    EXPECT_TRUE(std::ranges::is_sorted(after, {}, [](const DQuest& quest) { return quest.status != Status::clear; }));
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
}

TEST_F(TrophiesTest, ACouponIsWorthSomethingOnce) {
    // Tells whether the panel has gone, not whether the coupon was worth anything: a used code
    // closes it too, but with an error popup.
    const auto enter = [](std::vector<const char*> parts) {
        engine::Ref<BasePanel> panel = PopupControl::OpenPopup(TYPE_POPUP::coupon);
        Frames(60);
        // Part i goes into field i, so the panel needs at least as many text fields as there are
        // parts.
        const auto fields = panel->Owner().GetAllBelow<engine::TextInput>();
        for (std::size_t i = 0; i < parts.size(); i++) fields[i]->SetText(parts[i]);
        Press(*panel, "Send");
        Frames(60);
        return !panel;
    };
    const int coins = G::MONEY->coin;
    EXPECT_FALSE(enter({"WELC", "OMET", "OTHE", "SKY"}));  // the last character is missing
    EXPECT_EQ(G::MONEY->coin, coins);
    // Same code with stray spaces and small letters: " welc" has to count as WELC and "sky1" as
    // SKY1.
    EXPECT_TRUE(enter({" welc", "omet ", "OTHE", "sky1"}));
    EXPECT_EQ(G::MONEY->coin, coins + 1000);
    EXPECT_FALSE(PopupControl::GetTopErrorPopup());
    // The second use closes the panel as well, so the error popup and the unchanged sum of coins +
    // 1000 are what tell it from the first.
    EXPECT_TRUE(enter({"WELC", "OMET", "OTHE", "SKY1"}));
    EXPECT_TRUE(PopupControl::GetTopErrorPopup());
    EXPECT_EQ(G::MONEY->coin, coins + 1000);
}

TEST_F(TrophiesTest, FoundThingsAreTakenFromTheLastToTheFirst) {
    engine::Ref<PanelSkillRewardItemDoor> panel = PopupControl::OpenPopup<PanelSkillRewardItemDoor>(TYPE_POPUP::skillRewardItem);
    constexpr int MANY = 12;  // more than there are cards
    panel->Init();
    panel->SetCardTable(MANY);
    Frames(30);
    // The kinds alternate: i = 0 gives key1 and i = 11 gives coin, so the last one added is a
    // coin.
    for (int i = 0; i < MANY; i++) panel->AddItemInfo(DReward(i % 2 ? TYPE_REWARD::coin : TYPE_REWARD::key1, 1, 2));
    panel->ShowOkBtns();
    Frames(90);
    const auto cards = [&] {
        int seen = 0;
        // Cards are named F1 to F10, and one counts as filled while its "Info" is active.
        for (int i = 1; i <= 10; i++) seen += Part(*Part(panel->Owner(), "F" + std::to_string(i)), "Info")->IsActive();
        return seen;
    };
    EXPECT_EQ(cards(), 10);
    ASSERT_TRUE(Press(*panel, "One"));
    // Short enough to catch the reward while it is still on its way; the search below needs it to
    // exist.
    Frames(20);
    const auto depth = [](engine::SceneObject& within, const char* part) { return Part(within, part)->Get<engine::UiPanel>()->Depth(); };
    auto* coin = engine::world.FindComponent<ItemRewardAct>();
    ASSERT_TRUE(coin);
    EXPECT_GT(depth(coin->Owner(), "First"), depth(panel->Owner(), "F10")) << "the card hides it";
    Frames(160);
    EXPECT_EQ(cards(), 9);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
    ASSERT_TRUE(Press(*panel, "All"));
    // One item was given 20 + 160 = 180 frames. Nine in a row at that pace take 1620, so 1800
    // leaves some room.
    Frames(1800);
    // Nobody calls Close here: the panel has to go by itself after the last item.
    EXPECT_FALSE(panel);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
}

TEST_F(TrophiesTest, ARaceRewardCannotBeClosedBeforeItHasArrived) {
    const engine::Ref panel = PopupControl::OpenPopup<PanelRaceClearReward>(TYPE_POPUP::clearRewardRace5);
    panel->Init(DReward(TYPE_REWARD::coin, 1, 100));
    Frames(20);
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    // Comes while input is still blocked and must have no effect; the same call further down,
    // after the block has ended, closes the panel.
    panel->Close();
    Frames(60);
    ASSERT_TRUE(panel);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
    panel->Close();
    Frames(60);
    EXPECT_FALSE(panel);
}

TEST_F(TrophiesTest, AnAppIsOfferedAtItsStagesUntilItIsMarked) {
    // The stages of "b&c" contain a space and an "x". Both must be passed over without losing 12
    // or the 24 behind them.
    PromotionControl::Read(
        R"({"p": [{"i": "a", "r": 1, "e": "3"}, {"i": "b&c", "r": "2", "e": "12, x,24"}, {"i": "d", "r": 2, "e": "5"}]})");
    EXPECT_TRUE(PromotionControl::GetOffer(12));
    EXPECT_TRUE(PromotionControl::GetOffer(24));
    // Stage 0 makes sure that the unreadable "x" is not taken for a zero. 3 and 5 are listed for
    // "a" and "d", which are not offered there.
    for (const int stage : {0, 3, 5}) EXPECT_FALSE(PromotionControl::GetOffer(stage));

    // The lobby goes on when the player has closed the thanks, or at once if the app is unknown.
    auto& lobby = Add("Lobby", {}).Owner().Add<LobbyPromotions>();
    int visits = 0;
    const auto next = [&] { ++visits; };
    for (const char* appId : {"b&c", "unknown"}) {
        auto reward = std::make_shared<DPromotionReward>(TYPE_REWARD::cube, 0, 20);
        reward->appId = appId;
        G::promotionRewards = {reward};
        lobby.OpenReward(next);
        Frames(60);
        // The count is compared with a bool: 0 while the thanks for "b&c" are open, 1 at once for
        // "unknown".
        EXPECT_EQ(visits, appId == std::string("unknown"));
        if (BasePanel* thanks = PopupControl::GetTopPopup()) {
            Part(thanks->Owner(), "Yes")->Get<engine::Button>()->OnClick();
            Frames(60);
            // Reads the count and sets it back to 0, so the next app starts afresh.
            EXPECT_EQ(std::exchange(visits, 0), 1);
        }
    }
    // With the list empty, the refusal below cannot come from a reward that is still waiting.
    G::promotionRewards.clear();
    EXPECT_FALSE(PromotionControl::GetOffer(12));  // it has been rewarded

    // Text that is not JSON must also make the entries read earlier unreachable, hence the
    // question for "a".
    PromotionControl::Read("nothing of the kind");
    EXPECT_FALSE(PromotionControl::hasData);
    EXPECT_FALSE(PromotionControl::Get("a"));
    PromotionControl::infos.clear();
}

/// The lobby accepts no touches until the panel has opened.
TEST_F(TrophiesTest, AnOfferDoesNotWaitForAPictureThatNeverComes) {
    // Binding picks a free port, but the loop that accepts requests is never started. The server
    // has to live until the end of the test to keep the port.
    httplib::Server silent;  // is connected to, but never answers
    PromotionControl::PromotionData info;
    info.imgPopup = "http://127.0.0.1:" + std::to_string(silent.bind_to_any_port("127.0.0.1")) + "/picture.png";
    PopupControl::OpenPopup<PanelPromotion>(TYPE_POPUP::promotion)->Init(info);
    Frames(5 * 60);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
    EXPECT_TRUE(PopupControl::GetTopPopup());
}

}  // namespace pimlo
