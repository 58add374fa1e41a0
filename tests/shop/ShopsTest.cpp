/*
 * The tests buy in the coin, gem and event shops against a local server, and check the prices and
 * buttons shown there. Tap finds a row in the shop's scroll list and calls the callback of its
 * button, and the purchase then runs through confirmation and result popups while frames pass.
 * Popup types show how far it has come, and the amounts in G show what it cost. Some tests change
 * G or the server's clock directly to reach a state that play would take long to reach. Rows are
 * usually fetched again after a purchase.
 */
#include "../ui/ServedDesk.h"
#include "core/events/EventCreator.h"
#include "core/services/AdService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "localserver/rules/Economy.h"
#include "net/records/goods/DFreeAdTickets.h"
#include "net/records/goods/DMoney.h"
#include "shop/shops/PackagePopups.h"
#include "shop/shops/PanelEventShop.h"
#include "shop/shops/PanelShop.h"
#include "ui/dialogs/PanelBuyConfirm.h"

namespace pimlo {

/// Every video ad is watched to its end at once.
struct ReadyFilms : AdServiceImpl {
    bool Available() const override { return true; }
    void WatchAd(OnWatched onComplete) override { onComplete(AdResultType::Success); }
};

/// Opens the shops as the game does, with the offers of the local server.
struct ShopsTest : ServedDesk {
    ShopsTest() { AdService::impl = std::make_unique<ReadyFilms>(); }
    // Puts the default service back, since the pointer is shared with other tests in the process.
    ~ShopsTest() override { AdService::impl = std::make_unique<AdServiceImpl>(); }
    template <class P>
    P& Open(TYPE_POPUP popup) {
        auto* panel = PopupControl::OpenPopup<P>(popup);
        Frames(90);
        return *panel;
    }
    /// Taps a button in the row at `place`.
    void Tap(BasePanel& shop, int place, const char* button = "Buy") {
        // GetItem takes the index within the list. The row's button must be visible, as calling
        // onClick directly would otherwise work on a hidden one as well.
        engine::SceneObject* part = Part(shop.Owner().GetBelow<ScrollViewBase>()->GetItem(place)->Owner(), button);
        ASSERT_TRUE(part && part->IsActive());
        part->Get<engine::Button>()->onClick();
        Frames(60);
    }
    // Needs an open popup, unlike a check for an empty stack: the pointer is used without a test
    // for null.
    TYPE_POPUP Top() { return PopupControl::GetTopPopup()->popupType; }
};

TEST_F(ShopsTest, CoinsAreBoughtWithGemsAndWhoeverWaitedHearsOfIt) {
    auto& shop = Open<PanelShopDoor>(TYPE_POPUP::coinShop);
    int purchases = 0;
    shop.onPurchase = [&] { ++purchases; };
    // A copy, because the purchase changes the object behind G::MONEY.
    const DMoney before = *G::MONEY;
    Tap(shop, 0);
    ASSERT_EQ(Top(), TYPE_POPUP::buyConfirm);
    auto* confirm = dynamic_cast<PanelBuyConfirm*>(PopupControl::GetTopPopup());
    confirm->OnClick_Buy();
    // The second tap arrives before any frame has passed. One purchase must be counted, not two.
    confirm->OnClick_Buy();
    Frames(90);
    EXPECT_EQ(purchases, 1);
    EXPECT_GT(G::MONEY->coin, before.coin);
    EXPECT_LT(G::MONEY->cube, before.cube);
    // Time for the messages about the purchase to go away, so that the shop itself is on top
    // again.
    Frames(150);
    EXPECT_EQ(Top(), TYPE_POPUP::coinShop);
    G::MONEY->cube = 4;  // one less than the first costs
    Tap(shop, 0);
    EXPECT_EQ(Top(), TYPE_POPUP::needCube);
}

TEST_F(ShopsTest, PricesBeyondThePlayersMeansAreRed) {
    auto& shop = Open<PanelShopDoor>(TYPE_POPUP::coinShop);
    // With 0 gems every price above 0 is red, and with more gems fewer are. A price equal to the
    // gems is not red, since the comparison is strict.
    for (const int gems : {0, 10, 1000}) {
        G::MONEY->cube = gems;
        // The amount is changed behind the panel's back, and the open shop must pick it up within
        // one frame, without being opened again.
        Frames(1);
        for (int place = 0; place < 3; ++place) {
            engine::SceneObject& row = shop.Owner().GetBelow<ScrollViewBase>()->GetItem(place)->Owner();
            const int price = server::economy::coinShop[std::size_t(place)].price;
            const bool isRed = Part(row, "Price")->Get<engine::Label>()->GetColour() == engine::Colour{1, 0, 0};
            EXPECT_EQ(isRed, price > gems) << price << " of " << gems;
        }
    }
}

TEST_F(ShopsTest, AShopTellsOnceThatItCloses) {
    struct Listener : engine::Object {
        void Hear(EUIEvent&) { ++heard; }
        int heard = 0;
    } listener;
    G::ED->AddEventListener(PimloEventType::CLOSE_SHOP_CUBE, &listener, &Listener::Hear);
    auto& shop = Open<PanelShopDoor>(TYPE_POPUP::cubeShop);
    shop.Close();
    // Opening the next shop right after Close, with no frame between, could make the first one
    // report its closing a second time. The listener must count 1.
    PopupControl::OpenPopup_Shop(TYPE_POPUP::coinShop);
    Frames(90);
    EXPECT_EQ(listener.heard, 1);
    EXPECT_EQ(Top(), TYPE_POPUP::coinShop);
    // The listener lives on this function's stack, so it must be taken off before the function
    // returns.
    G::ED->RemoveEventListener(PimloEventType::CLOSE_SHOP_CUBE, &listener, &Listener::Hear);
}

/// By the buttons of the counters above the products. That of the shop's own currency has no effect.
TEST_F(ShopsTest, AShopOpenedFromAnotherLeadsBackToIt) {
    // The address is kept to show at the end that the very same panel is on top, not a new one of
    // the same type.
    const BasePanel* coins = &Open<PanelShopDoor>(TYPE_POPUP::coinShop);
    // Looks up the top popup at each call, so it presses the counter of whichever shop is open
    // then.
    const auto press = [&](const char* counter) {
        engine::SceneObject& money = *Part(PopupControl::GetTopPopup()->Owner(), "MyMoney");
        Part(*Part(money, counter), "Touch")->Get<engine::Button>()->onClick();
        Frames(90);
    };
    press("Cubes");
    ASSERT_EQ(Top(), TYPE_POPUP::cubeShop);
    PopupControl::GetTopPopup()->Close();
    Frames(90);
    // The coin shop is on top again here, so this is the button of its own currency and nothing
    // may open.
    press("Coins");
    EXPECT_EQ(PopupControl::GetTopPopup(), coins);
}

/// Without a text of the server's own, the price is a plain number.
TEST_F(ShopsTest, ThePriceOfGemsIsWrittenAsTheServerWants) {
    auto& shelf = *Open<PanelShopDoor>(TYPE_POPUP::cubeShop).Owner().GetBelow<ScrollViewBase>();
    // Both rows cost 1500 and differ only in formattedPrice. The first shows the given "1.5 k",
    // the second falls back to the number with a separator, "1,500".
    shelf.Show<ItemShopCube>(*engine::JsonValue::Parse(R"([
        {"id": "a", "mt": 1, "price": 1500, "icon": "1", "name": "", "desc": "", "formattedPrice": "1.5 k"},
        {"id": "b", "mt": 1, "price": 1500, "icon": "1", "name": "", "desc": ""}])"));
    for (const auto& [place, text] : {std::pair(0, "1.5 k"), std::pair(1, "1,500")})
        EXPECT_EQ(Part(shelf.GetItem(place)->Owner(), "Price")->Get<engine::Label>()->Text(), text);
}

TEST_F(ShopsTest, AFilmBringsGemsUntilNoneIsLeft) {
    auto& shop = Open<PanelShopDoor>(TYPE_POPUP::cubeShop);
    const int before = G::MONEY->cube;
    ASSERT_EQ(G::AD_TICKET->GetCount(TYPE_REWARD::cube4H), 1);
    Tap(shop, 0, "Ad");
    EXPECT_GT(G::MONEY->cube, before);
    // The row is kept for the rest of the test. IsSelfActive reads the part's own switch, so a
    // hidden parent cannot influence the result.
    engine::SceneObject& row = shop.Owner().GetBelow<ScrollViewBase>(true)->GetItem(0)->Owner();
    EXPECT_FALSE(Part(row, "Ad")->IsSelfActive());
    EXPECT_TRUE(Part(row, "Closed")->IsSelfActive());

    // Moves the server four hours ahead, 14400 seconds, after which the film is available again.
    // The game is told by the event below, so no countdown has to run here.
    Server().desk.ahead += 4 * 3600;
    G::DispatchEvent(EventCreator::CubeShopAdItemEnabled());  // sent when the row's countdown ends
    Frames(60);
    EXPECT_TRUE(Part(row, "Ad")->IsSelfActive());
}

TEST_F(ShopsTest, ABoxOpensOnceAndAPackageIsUnpackedBeforeAnybodyLeaves) {
    auto& shop = Open<PanelEventShop>(TYPE_POPUP::eventShop);
    Tap(shop, 0);
    ASSERT_EQ(Top(), TYPE_POPUP::randomBoxPurchaseResult);
    PopupControl::GetTopPopup()->Close();
    Frames(90);
    EXPECT_FALSE(Part(shop.Owner().GetBelow<ScrollViewBase>()->GetItem(0)->Owner(), "Buy")->IsActive());

    // Taken after the box was opened, so that only the price of the package enters the difference.
    const int before = G::MONEY->coin;
    Tap(shop, 2);
    ASSERT_EQ(Top(), TYPE_POPUP::packagePurchaseConfirm);
    Part(PopupControl::GetTopPopup()->Owner(), "Buy")->Get<engine::Button>()->onClick();
    Frames(30);
    ASSERT_EQ(Top(), TYPE_POPUP::packagePurchaseResult);
    // A Ref, so that the test can tell whether the panel still exists after the first Close.
    engine::Ref<BasePanel> result = PopupControl::GetTopPopup();
    // Comes while the package is still being unpacked and must not close the panel. Once 240
    // frames have passed, the same call below does close it and leads back to the shop.
    result->Close();
    Frames(240);
    ASSERT_TRUE(result);
    EXPECT_EQ(G::MONEY->coin, before - 900);
    result->Close();
    Frames(90);
    EXPECT_EQ(Top(), TYPE_POPUP::eventShop);
    EXPECT_FALSE(Part(shop.Owner().GetBelow<ScrollViewBase>()->GetItem(2)->Owner(), "Buy")->IsActive());
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
}

}  // namespace pimlo
