/*
 * Plays through buying and earning with the real templates: the dialogs for missing coins and for
 * confirming a purchase, and the counters for coins and keys. The tests change the player's money,
 * prices and keys directly, let frames pass, and read the labels and the popup on top. Dialogs and
 * counters need those frames to open, close or follow a new value, while some callbacks must come
 * at once, so the place of each Frames call is part of what is tested.
 */
#include "ServedDesk.h"
#include "core/events/EventCreator.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPrice.h"
#include "ui/dialogs/PanelBuyConfirm.h"
#include "ui/dialogs/PanelNeedCoin.h"
#include "ui/money/LobbyBattery.h"
#include "ui/money/LobbyMoney.h"
#include "ui/rewards/ItemInfo.h"
#include "ui/rewards/ItemRewardAct.h"

namespace pimlo {

using engine::SceneObject;

/// Counters and dialogs from the game's templates, with the player's money from the local server.
struct MoneyTest : ServedDesk {
    /// Creates the sample of all counters.
    SceneObject& Place() { return engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>("Samples/Counters")); }
    std::string TextOf(SceneObject& within, const char* part) { return Part(within, part)->Get<engine::Label>()->Text(); }
    // Calls the button's handler itself, so the button need not be within reach of a pointer.
    void Press(SceneObject& within, const char* part) { Part(within, part)->Get<engine::Button>()->OnClick(); }
};

TEST_F(MoneyTest, MissingCoinsAreBoughtInWholeGems) {
    // Copies from before the purchase, which changes the money itself.
    const int coins = G::MONEY->coin, gems = G::MONEY->cube, rate = G::PRICE->cube.price;
    ASSERT_GT(gems, 2);
    auto* need = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin);
    bool isBought = false;
    need->onPurchaseByCube = [&] { isBought = true; };
    // One coin more than a single gem pays for. At a rate of 100, 101 coins are missing, so 2 gems
    // are needed and bring 200 coins.
    need->Init(coins + rate + 1);
    Frames(40);
    EXPECT_EQ(TextOf(need->Owner(), "Price"), "2");
    EXPECT_EQ(TextOf(need->Owner(), "Amount"), std::to_string(2 * rate));
    Press(need->Owner(), "Buy");
    // Checked without a frame in between, so the purchase must be finished when the press returns.
    EXPECT_TRUE(isBought);
    EXPECT_EQ(G::MONEY->cube, gems - 2);
    EXPECT_GE(G::MONEY->coin, coins + rate + 1);
    Frames(40);
    EXPECT_TRUE(PopupControl::Empty());
}

TEST_F(MoneyTest, TooFewGemsLeadOnAndNoPriceNowhere) {
    auto* need = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin);
    // With no gems left, the buy button has to lead to the panel for gems instead of buying.
    G::MONEY->cube = 0;
    need->Init(G::MONEY->coin + 5);
    Frames(40);
    Press(need->Owner(), "Buy");
    Frames(40);
    EXPECT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::needCube);
    G::MONEY->coin += 5;  // bought elsewhere meanwhile
    // The player now has what was asked for, so the coin panel must not come back over the gem
    // panel.
    need->Show();
    Frames(40);
    EXPECT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::needCube) << "nothing is missing any more";
    PopupControl::GetTopPopup()->Close();
    Frames(40);

    // No number of gems can be worked out from a price of 0, so the button has to be off.
    G::PRICE->cube.price = 0;  // the price table has not been loaded yet
    need = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin);
    need->Init(G::MONEY->coin + 5);
    Frames(40);
    EXPECT_FALSE(Part(need->Owner(), "Buy")->Get<engine::Button>()->IsEnabled());
}

/// Closing the panel in any other way must buy nothing.
TEST_F(MoneyTest, OnlyTheBuyButtonBuysAndOnlyWhenThePanelHasGone) {
    struct Case {
        const char* what;
        std::function<void(PanelBuyConfirm&)> act;
        bool buys;
    };
    // Each case gets a new panel and a counter of its own. The frames after the act let the panel
    // go while `bought` still exists, which its callback refers to.
    for (const Case& c : {Case{"its button", [](PanelBuyConfirm& panel) { panel.OnClick_Buy(); }, true},
                          {"the cross", [](PanelBuyConfirm& panel) { panel.OnClick_Close(); }, false},
                          {"the back key", [](PanelBuyConfirm& panel) { panel.Close(); }, false},
                          {"another one in its place", [](PanelBuyConfirm&) { PopupControl::OpenPopup(TYPE_POPUP::buyConfirm); }, false}}) {
        SCOPED_TRACE(c.what);
        int bought = 0;
        auto* panel = PopupControl::OpenPopup<PanelBuyConfirm>(TYPE_POPUP::buyConfirm);
        panel->InitKey(TYPE_MONEY::cube, 3, [&] { ++bought; });
        Frames(40);
        c.act(*panel);
        // Even the buy button only notes the wish. The callback comes after the panel has closed.
        EXPECT_EQ(bought, 0);
        Frames(60);
        EXPECT_EQ(bought, int(c.buys));
    }
}

/// The counter waits until the reward has arrived, adds it up, and then shows the player's money again.
TEST_F(MoneyTest, ARewardFliesToItsCounter) {
    SceneObject& samples = Place();
    SceneObject& counter = *Part(samples, "Coins");
    auto& coins = *counter.Get<LobbyCoin>();
    coins.Init();
    G::MONEY->coin = 1000;
    Frames(2);
    EXPECT_EQ(TextOf(counter, "Value"), "1,000");

    const DReward reward(TYPE_REWARD::coin, 0, 25);
    auto& card = *Part(samples, "Reward")->Get<ItemInfo>();
    card.Init(reward, coins.GetIconPos());
    // Tells the counter to hold its value. This has to come before the money changes, or the
    // counter would follow to 1,025 before a coin has flown.
    G::DispatchEvent(EventCreator::StartSkillRewardAct());
    G::MONEY->coin = 1025;  // the server's reply has come
    Frames(10);
    EXPECT_EQ(TextOf(counter, "Value"), "1,000") << "nothing has arrived yet";
    bool isClosed = false;
    card.Close([&] { isClosed = true; });
    Frames(40);
    // The flying coins are still at the card after 40 frames, so they begin where the player sees
    // the reward.
    for (auto* coin : engine::world.FindComponents<ItemRewardAct>())
        EXPECT_LT(glm::distance(Part(coin->Owner(), "Icon")->Position(), card.Owner().Position()), 1) << "it has left the screen";
    Frames(200);
    EXPECT_TRUE(isClosed);
    EXPECT_EQ(TextOf(counter, "Value"), "1,025");
    // A lower value shows that the counter follows the money again and does not merely add up.
    G::MONEY->coin = 900;
    Frames(2);
    EXPECT_EQ(TextOf(counter, "Value"), "900");

    card.Owner().SetActive(true);
    // With an amount of 0 no coin flies whose arrival could end the closing, so Close has to call
    // back at once.
    card.Init(DReward(TYPE_REWARD::coin, 0, 0), coins.GetIconPos());
    isClosed = false;
    card.Close([&] { isClosed = true; });
    EXPECT_TRUE(isClosed) << "of nothing, nothing can arrive";
}

TEST_F(MoneyTest, KeysTellTheirNumberOrWhenTheNextOneComes) {
    struct Clerk : GSApiImpl {
        void Send(const std::string&, const DRequestParam*, const Success& ok, const Failure&) override {
            ++asked;
            // Answers within the call and leaves the count at 0, so the counter has reason to ask
            // again, which is what the test looks for.
            G::BATTERY->ready = true;  // answers, but still without a key
            ok({});
        }
        int asked = 0;
    };
    SceneObject& counter = *Part(Place(), "Keys");
    auto& keys = *counter.Get<LobbyBattery>();
    DBattery& have = *G::BATTERY;
    have.ready = true;
    // Set before Init, together with `ready`, so the counter has numbers to show from the start.
    have.infoList[TYPE_BATTERY::crazy] = {.count = 3, .max = 5};
    keys.Init();
    // The scene decides which kind of key is counted. In the crazy one the label reads its count
    // and max, 3/5.
    G::DispatchEvent(EventCreator::ChangeLobbyScene(LobbySceneType::Crazy));
    Frames(2);
    EXPECT_EQ(TextOf(counter, "Lbl"), "3/5");
    EXPECT_TRUE(Part(counter, "Battery_crazy")->IsActive() && !Part(counter, "Battery_normal")->IsActive());
    have.infoList[TYPE_BATTERY::crazy].count = 2;
    Frames(2);
    EXPECT_EQ(TextOf(counter, "Lbl"), "2/5");

    GSApi::impl = std::make_unique<Clerk>();
    const auto& clerk = static_cast<Clerk&>(*GSApi::impl);
    // With no key left the counter shows the time to the next one. That is already over, so it
    // asks the server, and in 60 frames it may do so once.
    have.infoList[TYPE_BATTERY::crazy].count = 0;
    Frames(60);
    EXPECT_EQ(TextOf(counter, "LblRemainTime"), "00:00");
    EXPECT_EQ(clerk.asked, 1) << "not in every frame";

    // Replaces the whole entry but carries `updated` over, which would otherwise start from its
    // default. The entry is for all kinds, so it covers the crazy keys as well.
    have.ftInfoList[TYPE_BATTERY::all] = {.remain = 3600, .updated = have.ftInfoList[TYPE_BATTERY::all].updated, .count = 1};
    Frames(2);
    EXPECT_TRUE(Part(counter, "BatteryInfinity_All")->IsActive());
    EXPECT_FALSE(Part(counter, "Btn")->IsActive()) << "nobody needs keys now";
    // At home the whole counter is hidden, and already when the event returns, without a frame.
    G::DispatchEvent(EventCreator::ChangeLobbyScene(LobbySceneType::Home));
    EXPECT_FALSE(Part(counter, "Root")->IsActive());
}

}  // namespace pimlo
