/*
 * Leads the player through buying a package: a warning about items already owned, the
 * confirmation, and the result. The product is handed from panel to panel, and PackagePanel draws
 * its rewards for the last two, which must set `data` before calling ShowRewards. Only the
 * server's success reply opens the result panel. That one reveals the cards one by one while input
 * is blocked, and closing it announces the purchase.
 */
#include "shop/shops/PackagePopups.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/services/AnalyticService.h"
#include "data/storage/UserStorage.h"
#include "data/texts/Localization2.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/Grid.h"
#include "net/records/goods/DMoney.h"
#include "net/records/people/PimloUtil.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelNeedCoin.h"
#include "ui/rewards/ItemInfo.h"

namespace pimlo {

using engine::JsonValue;
using engine::Seconds;

DESCRIBE(PanelRandomBoxPurchaseResult) {}
DESCRIBE(PanelOverlapPurchaseConfirm) {}
DESCRIBE(PackagePanel) { FIELDS(btnClose, lbName, itemInfoGrid, objCards, itemInfoList); }
DESCRIBE(PanelPackagePurchaseConfirm) { FIELDS(btnBuy, purchaseWay); }
DESCRIBE(PanelPackagePurchaseResult) { FIELDS(sfxCardAppear); }

// ---- already owned

void PanelOverlapPurchaseConfirm::Init(const DReward& overlapInfo, const DEventProduct& product, bool canGoOn) {
    productInfo = product;
    canBuy = canGoOn;
    const std::string name = overlapInfo.type == TYPE_REWARD::car   ? PimloUtil::GetPimloName(overlapInfo.param)
                             : overlapInfo.type == TYPE_REWARD::pet ? PimloUtil::GetPetName(overlapInfo.param)
                                                                    : "";
    // If the purchase can go on, the text key carries the name of the owned car or pet behind a
    // bar; otherwise a fixed text without a name is used.
    InitWithDesc(Localization2::Get(canBuy ? "@AD_0082|" + name : "@AD_0262"));
}

void PanelOverlapPurchaseConfirm::Close() {
    if (IsClosing()) return;
    // Closing is also the way forward: if `canBuy` is set, this opens the purchase confirmation
    // before the warning disappears.
    OnBeforeClosing();
    DestroyWithoutTween();
}

void PanelOverlapPurchaseConfirm::OnBeforeClosing() {
    // Reads and clears the flag in one step, so a second call can't open another confirmation.
    if (!std::exchange(canBuy, false)) return;
    auto* confirm = PopupControl::OpenPopup<PanelPackagePurchaseConfirm>(TYPE_POPUP::packagePurchaseConfirm);
    if (confirm) confirm->Init(productInfo);
}

void PanelOverlapPurchaseConfirm::ShowSample() { Init(DReward(TYPE_REWARD::car, 9, 1), {}, true); }

// ---- the cards of a package

void PackagePanel::InitPanel() {
    // The subclasses start the tween from their Init, through StartTweenDelay, once the product is
    // known.
    autoStartTween = false;
    // Close is virtual, so the button runs a subclass's override, such as the result panel's,
    // which refuses while it is held.
    btnClose->onClick.Set({this, &PackagePanel::Close});
    BasePanel::InitPanel();
}

/// Shows as many rewards as there are cards.
void PackagePanel::ShowRewards() {
    lbName->SetText(data.name);
    // With 3 cards, 2 rewards leave the third card hidden, and of 5 rewards only the first 3 are
    // shown. Both lists share the index, so `itemInfoList` needs an entry for each card in use.
    for (std::size_t i = 0; i < objCards.size(); ++i) {
        const bool isUsed = i < data.rewardList.size();
        objCards[i]->SetActive(isUsed);
        if (isUsed) itemInfoList[i]->Init(data.rewardList[i]);
    }
    itemInfoGrid->Reposition();
}

void PackagePanel::ShowSample() {
    DEventProduct sample;
    sample.name = Localization2::Get("@SHOP_PACK_1");
    sample.moneyType = TYPE_MONEY::coin;
    sample.price = 900;
    sample.rewardList = {DReward(TYPE_REWARD::car, 9, 1), DReward(TYPE_REWARD::booster1, 0, 2), DReward(TYPE_REWARD::coin, 0, 1000)};
    Init(sample);
}

// ---- purchase

void PanelPackagePurchaseConfirm::InitPanel() {
    btnBuy->onClick.Set({this, &PanelPackagePurchaseConfirm::OnClick_Buy});
    PackagePanel::InitPanel();
}

void PanelPackagePurchaseConfirm::Init(const DEventProduct& product) {
    // The delayed callback reads `data` and not the parameter, which may no longer exist when it
    // runs.
    data = product;
    StartTweenDelay([this] {
        ShowRewards();
        purchaseWay->Init(data);
    });
}

void PanelPackagePurchaseConfirm::OnClick_Buy() {
    const std::optional<int> goods = G::MONEY->Of(data.moneyType);
    // A money type without a balance yields no value, and the click then does nothing.
    if (!goods) return;
    // Having exactly the price is enough. With 800 coins and a price of 900, the player gets the
    // offer and no request is sent.
    if (*goods < data.price) return PanelNeedCoin::Offer({data.moneyType, data.price});
    // Counts the attempt before the answer is known; OnBought counts the completed purchase, so a
    // refused one shows up only here.
    AnalyticService::impl->TrackBuy("EVENT_" + data.id, 1, "");
    Ask(this, &GSApiImpl::BuyEvent, DRequestParam("pcode", data.id), &PanelPackagePurchaseConfirm::OnBought,
        &PanelPackagePurchaseConfirm::OnError);
}

void PanelPackagePurchaseConfirm::OnBought(const JsonValue&) {
    AnalyticService::impl->TrackBuyComplete("EVENT_" + data.id, 1, "");
    DestroyWithoutTween();
    if (auto* result = PopupControl::OpenPopup<PanelPackagePurchaseResult>(TYPE_POPUP::packagePurchaseResult)) result->Init(data);
}
// Leaves the confirmation open underneath, so the player can try again.
void PanelPackagePurchaseConfirm::OnError() { PopupControl::OpenPopup(TYPE_POPUP::purchaseError); }

// ---- result

void PanelPackagePurchaseResult::Init(const DEventProduct& product) {
    data = product;
    // Marks the new cars and pets right away and not as their cards appear, so the marks are set
    // even if the panel goes away during the reveal.
    for (const DReward& reward : data.rewardList) {
        if (reward.isCar()) UserStorage::SetKey_NewCars(reward.param);
        if (reward.isPet()) UserStorage::SetKey_NewPets(reward.param);
    }
    // Holds from the start, so the panel can't be closed while its opening tween runs either.
    HoldOn(true);
    StartTweenDelay([this] {
        ShowRewards();
        // ShowRewards has filled the cards; their contents are hidden again so that
        // ShowCardEffects can reveal them in turn.
        for (const auto& item : itemInfoList) item->Owner().SetActive(false);
        StartRoutine(ShowCardEffects());
    });
}

/// Blocks input and hides the close button until all cards have been shown.
void PanelPackagePurchaseResult::HoldOn(bool isShowing) {
    isHeld = isShowing;
    isShowing ? PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal) : PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    btnClose->Owner().SetActive(!isShowing);
}

// Three cards appear at about 0.4, 0.7 and 1.0 seconds, and the hold ends at about 1.3. The loop
// stops at the shorter list, so unused cards stay hidden and make no sound.
engine::Routine PanelPackagePurchaseResult::ShowCardEffects() {
    co_await Seconds{0.4f};
    for (std::size_t i = 0; i < std::min(itemInfoList.size(), data.rewardList.size()); ++i) {
        itemInfoList[i]->Owner().SetActive(true);
        sfxCardAppear->Play();
        co_await Seconds{0.3f};
    }
    PopupControl::OpenPopup(TYPE_POPUP::buyCompleteEventShop);
    HoldOn(false);
}

/// The event makes PanelEventShop load its products again.
void PanelPackagePurchaseResult::Close() {
    // Hiding the button does not stop other callers of Close, so the flag is checked as well.
    if (isHeld) return;
    DestroyWithTween();
    // Close may be called again while the closing tween runs; the exchange lets the event out only
    // the first time.
    if (!std::exchange(hasTold, true)) G::DispatchEvent(EventCreator::SuccessEventShopPurchase());
}

void PanelPackagePurchaseResult::OnDestroy() {
    // If the panel is destroyed during the reveal, the routine doesn't get to HoldOn(false), and
    // input would stay blocked without this.
    if (std::exchange(isHeld, false)) PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

}  // namespace pimlo
