/*
 * Works out how many coins are missing and what they cost in cubes, then buys them through a
 * request or sends the player to a shop. Init() stores the price, and Count() derives the amounts
 * from it and the current balance. Show() counts again, except while the shop events say that a
 * shop is open. If the player has too few cubes, purchaseCubeForCoin remembers a cube purchase
 * until Show() can report it.
 */
#include "ui/dialogs/PanelNeedCoin.h"
#include <cmath>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/services/AnalyticService.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DMoney.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelNeedCube.h"
#include "ui/doors/PanelShopDoor.h"
#include "ui/money/LabelStyleBuyable.h"

namespace pimlo {

using enum PimloEventType;

DESCRIBE(PanelNeedCoin) {
    FIELDS(btnBuy, btnShop, btnClose, lblCoinToBuy, lbCubePrice);
    OPERATIONS(ClickBtn_Buy);
}

static constexpr PimloEventType SHOP_EVENTS[] = {OPEN_SHOP_CUBE, CLOSE_SHOP_CUBE, OPEN_SHOP_COIN, CLOSE_SHOP_COIN};

// Currencies other than cube and bube fall through to the coin panel, the one of the three that is
// told the price here.
void PanelNeedCoin::Offer(const DPrice& price) {
    if (price.type == TYPE_MONEY::cube) {
        PopupControl::OpenPopup(TYPE_POPUP::needCube);
    } else if (price.type == TYPE_MONEY::bube) {
        PopupControl::OpenPopup(TYPE_POPUP::needBlackCube);
    } else if (auto* panel = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin)) {
        panel->Init(price.price);
    }
}

void PanelNeedCoin::InitPanel() {
    // Init() starts the tween instead, since the amounts depend on the price.
    autoStartTween = false;
    btnBuy->onClick.Set({this, &PanelNeedCoin::OnClickBuy});
    btnShop->onClick.Set({this, &PanelNeedCoin::OnClickShop});
    btnClose->onClick.Set({this, &PanelNeedCoin::OnClickClose});
    for (PimloEventType type : SHOP_EVENTS) G::ED->AddEventListener(type, this, &PanelNeedCoin::OnShop);
    BasePanel::InitPanel();
}

void PanelNeedCoin::OnShop(EUIEvent& e) {
    const bool isOpen = e.type == OPEN_SHOP_CUBE || e.type == OPEN_SHOP_COIN;
    const bool sellsCubes = e.type == OPEN_SHOP_CUBE || e.type == CLOSE_SHOP_CUBE;
    (sellsCubes ? openShopCube : openShopCoin) = isOpen;
}

void PanelNeedCoin::Init(int cost) {
    price = cost;
    StartTweenDelay([this] { Count(); });
}

/// Rounds up to whole cubes, which may buy more coins than needed. Buying is disabled until the price of a cube is known.
void PanelNeedCoin::Count() {
    const int coinsForCube = G::PRICE ? G::PRICE->cube.price : 0;
    needCoin = price - G::MONEY->coin;
    // Example: a price of 1000 with 730 coins and 100 coins per cube gives needCoin 270 and
    // needCube (270 + 99) / 100 = 3, shown as 300 coins. The test for 0 avoids a division by zero
    // while the cube's price is unknown.
    needCube = coinsForCube > 0 ? (needCoin + coinsForCube - 1) / coinsForCube : 0;
    lbCubePrice->SetText(needCube > 0 ? engine::Format("{0:N0}", needCube) : "");
    lblCoinToBuy->SetText(engine::Format("{0:N0}", std::max(needCube * coinsForCube, needCoin)));
    btnBuy->SetEnabled(needCube > 0);
    auto* style = lbCubePrice->Owner().Get<LabelStyleBuyable>();
    // Count() runs repeatedly, so the style is added and initialised the first time and reused
    // afterwards.
    if (!style) (style = &lbCubePrice->Owner().Add<LabelStyleBuyable>())->Init(*lbCubePrice);
    style->SetData(TYPE_MONEY::cube, needCube);
}

void PanelNeedCoin::OnClickBuy() {
    if (G::MONEY->cube >= needCube) {
        AnalyticService::impl->TrackBuy("COIN_CUSTOM", needCoin, "");
        return Ask(this, &GSApiImpl::BuyCoinAmount, DRequestParam("amount", needCoin), &PanelNeedCoin::OnBought, &PanelNeedCoin::Close);
    }
    auto* panel = PopupControl::OpenPopup<PanelNeedCube>(TYPE_POPUP::needCube);
    if (!panel) return;
    // The purchase may end after this panel has gone, hence the check of `self`. Show() acts on
    // the flag later.
    panel->onPurchase = [self = engine::Ref(this)] {
        if (self) self->purchaseCubeForCoin = true;
    };
}

void PanelNeedCoin::OnBought(const engine::JsonValue&) {
    AnalyticService::impl->TrackBuyComplete("COIN_CUSTOM", needCoin, "");
    if (onPurchaseByCube) onPurchaseByCube();
    Close();
}

void PanelNeedCoin::OnClickShop() {
    if (auto* shop = PopupControl::OpenPopup<PanelShopDoor>(TYPE_POPUP::coinShop)) shop->onPurchase = onPurchase;
}

/// Called when a panel above has closed, for example a shop: the balance may have changed.
void PanelNeedCoin::Show() {
    BasePanel::Show();
    if (openShopCoin || openShopCube) return;
    Count();
    if (needCoin <= 0) return Close();
    // Clearing the flag while reading it keeps a later Show() from reporting the same cube
    // purchase again.
    if (!std::exchange(purchaseCubeForCoin, false)) return;
    if (needCube <= G::MONEY->cube && onPurchaseNeededCube) onPurchaseNeededCube();
}

void PanelNeedCoin::ShowSample() { Init(G::MONEY->coin + 250); }

}  // namespace pimlo
