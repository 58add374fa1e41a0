/*
 * Loads the event shop's products, shows them as rows and carries out the purchase of the one the
 * player clicks. A click copies the product into buying, which the later popups and reply handlers
 * read. Boxes are bought from here, for free or after a film, while packages are handed on to a
 * confirmation popup. Product requests run one at a time: one that is asked for during another is
 * counted and sent after the reply. A purchase and a row's expired timer both come back as events
 * that reload the list.
 */
#include "shop/shops/PanelEventShop.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "core/time/RemainTimer.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "net/records/goods/TYPE_FILM.h"
#include "shop/shops/PackagePopups.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/WatchFilm.h"

namespace pimlo {

using engine::JsonValue;
using engine::Ref;
using enum PimloEventType;

DESCRIBE(PanelEventShop) { FIELDS(eventShopList, remainTimer); }
DESCRIBE(ItemEventShopList) { FIELDS(lbName, remainTimeObj, btnBuy, block, overlapMark, productImage, purchaseWay, remainTimer); }

// Events after which the list on screen is outdated. The second one is sent by a row of this list
// when its timer ends.
static constexpr PimloEventType NEWS[] = {SUCCESS_EVENT_SHOP_PURCHASE, EVENT_SHOP_ITEM_ENABLED};

// ---- products

void PanelEventShop::InitPanel() {
    BasePanel::InitPanel();
    eventShopList->OnClick(this, &PanelEventShop::OnClick_Buy);
    remainTimer->Init([this] { RequestNewShopInfo(); });
    for (const PimloEventType news : NEWS) G::ED->AddEventListener(news, this, &PanelEventShop::OnNews);
    RequestShopInfo();
}

void PanelEventShop::RequestShopInfo() {
    isRequesting = true;
    Ask(this, &GSApiImpl::GetEventShopProducts, &PanelEventShop::OnShopInfo, &PanelEventShop::Close);
}

// Two events during a running request raise waitingRequests to 2. OnShopInfo then sends one more
// request after each reply until the count is back at 0.
void PanelEventShop::RequestNewShopInfo() {
    if (!isRequesting) return RequestShopInfo();
    ++waitingRequests;
}

void PanelEventShop::OnShopInfo(const JsonValue& reply) {
    // isRequesting stays true until the tween has ended, so news that arrives in between is queued
    // instead of starting a second request.
    DoAfterTweenCompleted([this, reply] {
        isRequesting = false;
        // The lower bound keeps a reply with 0 seconds left from setting the timer to 0, which
        // would lead straight to the next request.
        remainTimer->Set(std::max(RemainTimer::SOONEST, reply["remain"].Int()));
        eventShopList->Show<ItemEventShopList>(reply["items"]);
        if (waitingRequests == 0) return;
        --waitingRequests;
        RequestShopInfo();
    });
}

// ---- buying

void PanelEventShop::OnClick_Buy(DEventProduct& product) {
    buying = product;
    product.isBox ? BuyBox() : BuyPackage();
}

void PanelEventShop::BuyBox() {
    if (buying.moneyType == TYPE_MONEY::free)
        return Ask(this, &GSApiImpl::BuyEvent, DRequestParam("pcode", buying.id), &PanelEventShop::OnBought,
                   &PanelEventShop::OnError_RequestPurchase);
    // A box with a moneyType other than free or ad is not sold here, so the click does nothing.
    if (buying.moneyType != TYPE_MONEY::ad) return;
    WatchFilm("EVENT_" + buying.id, [self = Ref(this)] {
        // The panel may have been closed while the film was running.
        if (!self) return;
        Ask(self.Get(), &GSApiImpl::ReportWatchAd, DRequestParam("scene", int(TYPE_FILM::eventBox), "pcode", self->buying.id),
            &PanelEventShop::OnWatched, &PanelEventShop::OnError_RequestPurchase);
    });
}

void PanelEventShop::OnBought(const JsonValue&) {
    AnalyticService::impl->TrackBuyComplete("EVENT_" + buying.id, 1, "");
    OnSuccess_RequestPurchase();
}
void PanelEventShop::OnWatched(const JsonValue&) {
    AnalyticService::impl->TrackWatchComplete("EVENT_" + buying.id, "");
    OnSuccess_RequestPurchase();
}

void PanelEventShop::OnSuccess_RequestPurchase() {
    if (!buying.rewardList.empty()) {
        auto* box = PopupControl::OpenPopup<PanelRandomBoxPurchaseResult>(TYPE_POPUP::randomBoxPurchaseResult);
        if (box) box->Init(buying.rewardList.front());
    }
    // Sent even if there was no reward to show or the popup did not open, because the list has to
    // be reloaded in either case.
    G::DispatchEvent(EventCreator::SuccessEventShopPurchase());
}
void PanelEventShop::OnError_RequestPurchase() { PopupControl::OpenPopup(TYPE_POPUP::purchaseError); }

void PanelEventShop::BuyPackage() {
    const std::vector<DReward> owned = buying.GetOverlapProductInfo();
    if (owned.empty()) {
        auto* confirm = PopupControl::OpenPopup<PanelPackagePurchaseConfirm>(TYPE_POPUP::packagePurchaseConfirm);
        if (confirm) confirm->Init(buying);
    } else if (auto* warning = PopupControl::OpenPopup<PanelOverlapPurchaseConfirm>(TYPE_POPUP::overlapPurchaseConfirm)) {
        // With 1 of 3 rewards owned, 1 < 3 lets the player go on to buy. With all 3 owned, 3 < 3
        // is false and the warning is the end of it.
        warning->Init(owned.front(), buying, owned.size() < buying.rewardList.size());
    }
}

// ---- a product

void ItemEventShopList::Awake() {
    remainTimer->Init([] { G::DispatchEvent(EventCreator::EventShopItemEnabled()); });
}

/// Returns 0 if there is nothing to wait for.
static int SecondsToWait(const DEventProduct& product, bool noFilms) {
    // A wait is shown just for film products that can't be watched now. If a blocked product has
    // 600 seconds to its free turn and 200 to its next film, the result is 200, or 600 while no
    // films can be loaded. If it isn't blocked and just the films are missing, the time to the
    // free turn is returned as it is, and 0 then hides the timer.
    if (product.moneyType != TYPE_MONEY::ad || !(product.block || noFilms)) return 0;
    const int free = product.RemainFree();
    if (!product.block) return free;
    return std::max(RemainTimer::SOONEST, noFilms ? free : std::min(free, product.RemainAd()));
}

void ItemEventShopList::Show(DEventProduct& product) {
    const bool noFilms = AdService::impl->IsFailedRequest(), isByFilm = product.moneyType == TYPE_MONEY::ad;
    const bool isOpen = !product.block && !(isByFilm && noFilms);
    btnBuy->SetActive(isOpen);
    block->SetActive(!isOpen);
    overlapMark->SetActive(!product.GetOverlapProductInfo().empty());
    productImage->Set(product.imgUrl, product.rewardList);
    const bool isNamedByReward = (isByFilm || product.moneyType == TYPE_MONEY::free) && !product.rewardList.empty();
    lbName->SetText(isNamedByReward ? product.rewardList.front().name : product.name);
    purchaseWay->Init(product);
    const int seconds = SecondsToWait(product, noFilms);
    remainTimeObj->SetActive(seconds > 0);
    // Stops a countdown that an earlier call may have started on this row. It would otherwise
    // still reload the list.
    seconds > 0 ? remainTimer->Set(seconds) : remainTimer->Stop();
}

}  // namespace pimlo
