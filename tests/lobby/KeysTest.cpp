/*
 * Follows a purchase of keys through its popups, once for each kind of key. Runs are started on
 * the test server until no key is left, then the offer is opened with a callback that stands for
 * the waiting game. Buying leads from the offer to a confirmation and on to a notice, and closing
 * that notice lets the game begin.
 */
#include "../ui/ServedDesk.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPrice.h"
#include "ui/dialogs/PanelBuyConfirm.h"
#include "ui/doors/PanelKeyDoor.h"

namespace pimlo {

struct KeysTest : ServedDesk {};

/// A player who has run out of keys buys new ones, and the game that was to begin does begin.
TEST_F(KeysTest, LeadToTheGameTheyWereBoughtFor) {
    struct {
        TYPE_BATTERY key;
        TYPE_POPUP offer;
        const char *start, *game;  // command that takes a key
    } const modes[]{
        {TYPE_BATTERY::normal, TYPE_POPUP::batteryNormal, "GAME_STAGE_INIT", "&stage=1"},
        {TYPE_BATTERY::crazy, TYPE_POPUP::batteryCrazy, "GAME_CRAZY_INIT", "&crazy=1"},
        {TYPE_BATTERY::race, TYPE_POPUP::batteryRace, "GAME_RACE5_INIT", "&league=1"},
    };
    for (const auto& [key, offer, start, game] : modes) {
        SCOPED_TRACE(start);
        // Noted before anything is spent, as the purchase must refill the keys to the maximum and
        // take the price once.
        const int most = G::BATTERY->GetMax(key), price = G::PRICE->GetKeyPrice(key)->price, gems = G::MONEY->cube;
        while (G::BATTERY->GetCount(key) > 0) RequestUtil::HandleReply("", Server().Ask(start, game), nullptr, nullptr);
        bool hasBegun = false;
        PopupControl::OpenPopup<PanelKeyDoor>(offer)->Init([&] { hasBegun = true; });
        Frames(60);
        Part(PopupControl::GetTopPopup()->Owner(), "Buy")->Get<engine::Button>()->onClick();
        Frames(60);
        ASSERT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::buyConfirm);
        // The cast relies on the assertion above, which ends the test if another popup is on top.
        static_cast<PanelBuyConfirm*>(PopupControl::GetTopPopup())->OnClick_Buy();
        Frames(90);
        BasePanel* told = PopupControl::GetTopPopup();
        ASSERT_EQ(told->popupType, TYPE_POPUP::keyPurchaseConfirm);
        EXPECT_EQ(Part(told->Owner(), "Count")->Get<engine::Label>()->Text(), std::to_string(most));
        EXPECT_EQ(G::BATTERY->GetCount(key), most);
        EXPECT_EQ(G::MONEY->cube, gems - price);
        // Keys and gems are already booked here, but the game has to wait until the notice is
        // closed.
        EXPECT_FALSE(hasBegun);
        told->Close();
        Frames(60);
        EXPECT_TRUE(hasBegun);
        EXPECT_TRUE(PopupControl::Empty());
    }
}

}  // namespace pimlo
