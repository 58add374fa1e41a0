/*
 * The tests turn the prize wheel and draw cards against a local server, and check how large panels
 * appear. A draw goes from the button's handler through the server's reply to a result panel on
 * top of the stack, which the tests recognise by its popup type. What was won or paid is then
 * compared with the pictures on the panel and the money in G. Ads are replaced by ones that
 * succeed at once. The frame counts matter, because some checks must fall within an animation and
 * others after it.
 */
#include "../ui/ServedDesk.h"
#include "core/G.h"
#include "core/services/AdService.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiPanel.h"
#include "net/records/goods/DMoney.h"
#include "net/records/people/DUserMe.h"
#include "shop/draws/PanelGatcha.h"
#include "shop/draws/PanelResultCardpack.h"
#include "shop/draws/PanelRewardSpin.h"

namespace pimlo {

/// Opens the wheel and the card machine as the game does, with the local server.
struct DrawsTest : ServedDesk {
    // Reports success before WatchAd returns, so the reward is requested within the same call as
    // the tap.
    struct QuickFilm : AdServiceImpl {
        void WatchAd(OnWatched onComplete) override { onComplete(AdResultType::Success); }
    };
    DrawsTest() { AdService::impl = std::make_unique<QuickFilm>(); }
    // The service is shared by the whole process, so the default one is put back for the tests
    // that follow.
    ~DrawsTest() override { AdService::impl = std::make_unique<AdServiceImpl>(); }
    // The reference is good only as long as the panel exists. The frames let it finish opening
    // first.
    template <class P>
    P& Open(TYPE_POPUP popup) {
        auto* panel = PopupControl::OpenPopup<P>(popup);
        Frames(90);
        return *panel;
    }
    // Gives none when no popup is open, so a failed step shows up as a wrong type and not as a
    // null pointer.
    static TYPE_POPUP Top() { return PopupControl::GetTopPopup() ? PopupControl::GetTopPopup()->popupType : TYPE_POPUP::none; }
    /// Skips the opening and waits until the cards have turned over.
    void SeeCards() {
        // This Close only skips ahead: the result panel stays on top, and the callers go on using
        // it.
        PopupControl::GetTopPopup()->Close();
        Frames(60);
        EXPECT_FALSE(PopupControl::IsBlockOpened());
    }
};

TEST_F(DrawsTest, TheWheelStopsAtWhatTheServerGaveAndAFilmTurnsItAgain) {
    auto& panel = Open<PanelRewardSpin>(TYPE_POPUP::rewardSpin);
    // The first pass uses the free turn and the second the one for a film. Each button must be
    // active when its turn comes.
    for (const char* button : {"Spin", "SpinAd"}) {
        ASSERT_TRUE(Part(panel.Owner(), button)->IsActive()) << button;
        button == std::string("Spin") ? panel.OnClick_Spin() : panel.OnClick_Ad();
        // In both passes the wheel is already turning here, and the blocked input and the hidden
        // Close button show that it must be left alone.
        panel.OnClick_Spin();  // a second tap has no effect
        EXPECT_TRUE(PopupControl::IsBlockOpened());
        EXPECT_FALSE(Part(panel.Owner(), "Close")->IsActive());
        Frames(60 * 7);
        ASSERT_EQ(Top(), TYPE_POPUP::spinRewardConfirm);
        const std::string prize = Part(PopupControl::GetTopPopup()->Owner(), "Thing")->Get<engine::Sprite>()->Name();
        // The arrow points at the prize whose middle is highest.
        engine::SceneObject* highest = nullptr;
        // Compares heights in world space, where the rotation of the wheel is included. The order
        // of the items says nothing about where they came to rest.
        for (ItemSpinWheel* item : panel.Owner().GetAllBelow<ItemSpinWheel>()) {
            engine::SceneObject* picture = item->Owner().Child("Picture");
            if (!highest || picture->Position().y > highest->Position().y) highest = picture;
        }
        EXPECT_EQ(highest->Get<engine::Sprite>()->Name(), prize);
        PopupControl::GetTopPopup()->Close();
        Frames(60);
    }
    EXPECT_FALSE(Part(panel.Owner(), "SpinAd")->IsActive());
    EXPECT_TRUE(Part(panel.Owner(), "Next")->IsActive());
}

TEST_F(DrawsTest, ACardCostsATicketThenCoinsAndWithoutThemNothingIsDrawn) {
    auto& panel = Open<PanelGatcha>(TYPE_POPUP::gatcha);
    const int coins = G::MONEY->coin;
    ASSERT_EQ(G::ME->GetItemCount(TYPE_REWARD::carGatchaTicket), 1);
    const int price = server::economy::cardShop.front().price;
    // The player starts with one ticket, so the first pass costs 0 coins and the second the full
    // price. Both are measured against the coins before the loop, so the second check would also
    // notice coins taken along with the ticket.
    for (const int paid : {0, price}) {
        EXPECT_EQ(Part(*Part(panel.Owner(), "Pimlo"), "Ticket")->IsActive(), paid == 0);
        EXPECT_EQ(Part(*Part(panel.Owner(), "Pimlo"), "Money")->IsActive(), paid != 0);
        panel.OnClick_Pimlo();
        Frames(60);
        ASSERT_EQ(Top(), TYPE_POPUP::carCardpackResult);
        SeeCards();
        EXPECT_EQ(G::MONEY->coin, coins - paid);
        static_cast<PanelResultCardpackBase*>(PopupControl::GetTopPopup())->OnClick_Retry();
        Frames(60);
        ASSERT_EQ(Top(), TYPE_POPUP::gatcha);
    }
    // One coin short is the closest case that must be refused. The ticket was spent in the first
    // pass and cannot help.
    G::MONEY->coin = price - 1;
    panel.OnClick_Pimlo();
    Frames(60);
    EXPECT_EQ(Top(), TYPE_POPUP::needCoin);
}

/// What lies below is hidden at once, so a screen that fades in would leave the picture empty for a moment.
TEST_F(DrawsTest, AScreenShowsItsContentFromTheFirstFrame) {
    using enum TYPE_POPUP;
    for (const TYPE_POPUP kind : {coinShop, eventShop, rewardSpin, gatcha, gameRaceRank, gameReadyRace5}) {
        auto* panel = PopupControl::OpenPopup<BasePanel>(kind);
        engine::SceneObject& content = *panel->Owner().Child("content");
        // Stops at the first frame in which the content is active, after 30 at the latest. Waiting
        // longer would miss the moment in question.
        for (int frame = 0; frame < 30 && !content.IsActive(); ++frame) Frames(1);
        EXPECT_TRUE(content.IsActive()) << int(kind);
        // Proves that the opening is still under way, so the full alpha below is not just its
        // final state.
        EXPECT_FALSE(panel->IsTweenCompleted()) << int(kind);
        EXPECT_EQ(content.Get<engine::UiPanel>()->Alpha(), 1) << int(kind);
        Frames(60);
        panel->Close();
        Frames(60);
    }
}

/// What is below them stays visible until they have opened.
TEST_F(DrawsTest, PanelsAsLargeAsAScreenFadeIn) {
    using enum TYPE_POPUP;
    for (const TYPE_POPUP kind : {friendInfo, advClearReward, advChapterClearReward}) {
        auto* panel = PopupControl::OpenPopup<BasePanel>(kind);
        panel->ShowSample();
        engine::SceneObject& wall = *panel->Owner().Child("Wall");
        for (int frame = 0; frame < 30 && !wall.IsActive(); ++frame) Frames(1);
        EXPECT_TRUE(wall.IsActive()) << int(kind);
        // Not compared with 0, since the fade may already have begun in the frame that made the
        // wall active.
        EXPECT_LT(wall.Get<engine::UiPanel>()->Alpha(), 0.5f) << int(kind);
        Frames(60);
        EXPECT_EQ(wall.Get<engine::UiPanel>()->Alpha(), 1) << int(kind);
        engine::world.Destroy(panel->Owner());
        PopupControl::Clear();
        Frames(1);
    }
}

// Closing the result also closes the machine below it, so no popup is left. OnClick_Retry on the
// same kind of panel leads back to the machine instead.
TEST_F(DrawsTest, WhoIsDoneWithTheCardIsDoneWithTheMachine) {
    auto& panel = Open<PanelGatcha>(TYPE_POPUP::gatcha);
    panel.OnClick_Pet();
    Frames(60);
    ASSERT_EQ(Top(), TYPE_POPUP::petCardpackResult);
    SeeCards();
    PopupControl::GetTopPopup()->Close();
    Frames(5);
    EXPECT_EQ(PopupControl::GetTopPopup(), nullptr);
}

}  // namespace pimlo
