/*
 * Runs the shops for coins and gems on one shared flow: load the products, check the money,
 * confirm, buy, thank. PanelShop owns that flow and asks GetKind and the virtual methods for
 * whatever differs between the two. The id in buying links the confirmation to the request and the
 * analytics that follow it. The gem shop adds a second way, in which a watched film is reported to
 * the server and no money is checked. Its rows send an event when their wait is over, and the
 * panel then loads the products again.
 */
#include "shop/shops/PanelShop.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "core/time/RemainTimer.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DFreeAdTickets.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/TYPE_FILM.h"
#include "shop/shops/ProductCard.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/WatchFilm.h"
#include "ui/dialogs/PanelBuyConfirm.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/dialogs/PanelNeedCoin.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(PanelShop) { FIELDS(shelf); }
DESCRIBE(PanelShopCoin) {}
DESCRIBE(PanelShopCube) {}
DESCRIBE(ItemShopCoin) {}
DESCRIBE(ItemShopCube) { FIELDS(lblPrice, btnBuy, btnAd, block, adCountRoot, lblAdCount, remainTimer); }

// ---- products

void PanelShop::InitPanel() {
    BasePanel::InitPanel();
    // Must be set before the shop can close, because TellClosed sends the closing event just while
    // this is true.
    isOpen = true;
    G::DispatchEvent(GetKind().opened());
    RequestInfo();
}

// A failed request skips Close. The closing event is still sent, by way of OnDestroy.
void PanelShop::RequestInfo() { Ask(this, GetKind().ask, &PanelShop::ProcInit_Complete, &PanelShop::DestroyWithoutTween); }
void PanelShop::ProcInit_Complete(const JsonValue& reply) {
    // The products are captured by value since the reply may be gone when the tween ends.
    DoAfterTweenCompleted([this, products = reply["items"]] { ShowProducts(products); });
}

void PanelShop::Close() {
    TellClosed();
    DestroyWithTween();
}

void PanelShop::TellClosed() {
    // Close and OnDestroy both get here. The exchange lets the first one send the event and turns
    // the second into a no-op.
    if (std::exchange(isOpen, false)) G::DispatchEvent(GetKind().closed());
}

// ---- buying

void PanelShop::OfferMoney(const DProd& product) { PanelNeedCoin::Offer({product.moneyType, product.price}); }

// Nothing is requested here. The price is checked first, then the confirmation panel gets a
// callback that leads to ProcBuy. The id is stored just when that panel has opened, so a failed
// popup leaves buying as it was.
void PanelShop::Buy(const DProd& product) {
    if (!G::MONEY->IsBuyable(product)) return OfferMoney(product);
    auto* confirm = PopupControl::OpenPopup<PanelBuyConfirm>(TYPE_POPUP::buyConfirm);
    if (!confirm) return;
    buying = product.id;
    InitConfirm(*confirm, product, [self = engine::Ref(this)] {
        // The confirmation is a popup of its own, so the shop may be gone when the player agrees.
        if (self) self->ProcBuy();
    });
}

void PanelShop::ProcBuy() {
    AnalyticService::impl->TrackBuy(GetKind().counted + buying, 1, "");
    Ask(this, &GSApiImpl::BuyCoin, DRequestParam("pcode", buying), &PanelShop::ProcBuy_Complete, &PanelShop::Close);
}

void PanelShop::ProcBuy_Complete(const JsonValue&) {
    AnalyticService::impl->TrackBuyComplete(GetKind().counted + buying, 1, "");
    Thank();
}

// Shared by purchases and by gems earned with a film. onPurchase is optional.
void PanelShop::Thank() {
    PopupControl::OpenPopup(TYPE_POPUP::buyComplete);
    if (onPurchase) onPurchase();
}

// ---- coins

const PanelShop::Kind& PanelShopCoin::GetKind() const {
    static constexpr Kind kind{EventCreator::OpenShop_Coin, EventCreator::CloseShop_Coin, &GSApiImpl::GetCoinShopProducts, "COIN_"};
    return kind;
}

void PanelShopCoin::InitPanel() {
    // The click handler is set before the base class requests the products, so it is in place when
    // the first rows appear.
    shelf->OnClick(this, &PanelShopCoin::OnClick_Buy);
    PanelShop::InitPanel();
}

void PanelShopCoin::ShowProducts(const JsonValue& items) { shelf->Show<ItemShopCoin>(items); }

void PanelShopCoin::InitConfirm(PanelBuyConfirm& panel, const DProd& product, Action buy) { panel.InitCoin(product, std::move(buy)); }

// Icons are numbered from 1 and pictures from 0, so icon "3" shows picture 2. Text that is no
// number becomes 0 and then -1, which matches no picture.
void ItemShopCoin::Show(DProdCoin& product) { Owner().Get<ProductCard>()->Show(product, std::atoi(product.icon.c_str()) - 1); }

// ---- gems

const PanelShop::Kind& PanelShopCube::GetKind() const {
    static constexpr Kind kind{EventCreator::OpenShop_Cube, EventCreator::CloseShop_Cube, &GSApiImpl::GetCubeShopProducts, "CUBE_"};
    return kind;
}

void PanelShopCube::InitPanel() {
    shelf->OnClick(this, &PanelShopCube::OnClick_Buy);
    G::ED->AddEventListener(PimloEventType::CUBE_SHOP_AD_ITEM_ENABLED, this, &PanelShopCube::OnCubeShopAdItemEnabled);
    PanelShop::InitPanel();
}

void PanelShopCube::ShowProducts(const JsonValue& items) { shelf->Show<ItemShopCube>(items); }

/// PanelNeedCoin would sell the missing coins for more gems than the product contains. This only tells the player how to get coins.
void PanelShopCube::OfferMoney(const DProd&) {
    if (auto* panel = PopupControl::OpenPopup<PanelNormalConfirm>(TYPE_POPUP::normalConfirm))
        panel->Init(Localization2::Get("@NEED_COIN"), Localization2::Get("@NEED_COIN_ROAD"));
}

void PanelShopCube::InitConfirm(PanelBuyConfirm& panel, const DProd& product, Action buy) {
    panel.Init(product.moneyType, Localization2::Get("@SHOP_BUY_CUBE"), Localization2::Get("@SHOP_BUY_CUBE_TEXT"), product.price,
               std::move(buy));
}

void PanelShopCube::OnClick_Buy(DProdCube& product) {
    if (product.moneyType != TYPE_MONEY::ad) return Buy(product);
    // The id is captured here because the row's product may have been replaced by a reload when
    // the film ends.
    WatchFilm("cube", [self = engine::Ref(this), id = product.id] {
        if (!self) return;
        Ask(self.Get(), &GSApiImpl::ReportWatchAd, DRequestParam("scene", int(TYPE_FILM::cubes), "pcode", id), &PanelShopCube::OnWatched,
            &PanelShopCube::OnRefused);
    });
}

void PanelShopCube::OnWatched(const JsonValue&) {
    AnalyticService::impl->TrackWatchComplete("cube", "");
    shelf->SetDataList(shelf->itemDataList);  // updates the number of ads that are left
    Thank();
}

void PanelShopCube::OnRefused() { PopupControl::OpenPopup(TYPE_POPUP::purchaseError); }

void ItemShopCube::Awake() {
    // The row doesn't unlock itself. Its event makes PanelShopCube request the products again, and
    // the rows are then shown anew.
    remainTimer->Init([] { G::DispatchEvent(EventCreator::CubeShopAdItemEnabled()); });
}

void ItemShopCube::Show(DProdCube& product) {
    const bool isFree = product.moneyType == TYPE_MONEY::ad;
    // Unlike in the coin shop, nothing is subtracted: picture 0 belongs to the film offer, and
    // icon "3" shows picture 3.
    Owner().Get<ProductCard>()->Show(product, isFree ? 0 : std::atoi(product.icon.c_str()));
    lblPrice->SetText(product.formattedPrice);
    const bool noFilms = AdService::impl->IsFailedRequest();
    const int films = G::AD_TICKET->GetCount(TYPE_REWARD::cube4H);
    // A film offer is in one of three states. With 2 films left the ad button and the count show
    // 2. With 0 left the row is blocked and counts down. If films can't be loaded it is blocked
    // without a countdown, whatever the count is. For a product with a price both flags are false.
    const bool isOpen = isFree && films > 0 && !noFilms, isWaiting = isFree && films == 0 && !noFilms;
    btnBuy->SetActive(!isFree);
    btnAd->SetActive(isOpen);
    adCountRoot->SetActive(isOpen);
    lblAdCount->SetText(std::to_string(films));
    block->SetActive(isFree && !isOpen);
    remainTimer->Owner().SetActive(isWaiting);
    // A remaining time of 0 is raised to SOONEST, so that the timer doesn't reload the shop over
    // and over without a pause.
    if (isWaiting) return remainTimer->Set(std::max(RemainTimer::SOONEST, G::AD_TICKET->GetRemainTime(TYPE_REWARD::cube4H)));
    remainTimer->Stop();
}

}  // namespace pimlo
