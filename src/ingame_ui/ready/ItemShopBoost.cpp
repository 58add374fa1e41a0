/*
 * Displays one booster and passes taps on to its row, which decides between stock and payment. Two
 * numbers must be kept apart: info->count is the stock as the server knows it, and count is what
 * the label shows once a selected booster is subtracted. Awake creates the price style that Init
 * uses, so it has to run before the row calls Init.
 */
#include "ingame_ui/ready/ItemShopBoost.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ingame_ui/ready/BoosterBase.h"
#include "net/records/goods/DProd.h"
#include "ui/PopupControl.h"
#include "ui/money/LabelStyleBuyable.h"
#include "ui/rewards/ItemInfo.h"

namespace pimlo {

DESCRIBE(ItemShopBoost) {
    FIELDS(type, btnInfo, lblFreeCount, lblFreeCountSelected, lblCoin, freeRoot, freeRootSelected, sprCoinIcon, sprBgNormal, sprBgSelected,
           sprCheck, widPriceCoin, widPriceFree, widPriceDone, widBoostLock);
    OPERATIONS(OnClickSelect);
}

/// Event with which a tutorial selects the booster for the player.
static PimloEventType EventOf(TYPE_BOOST type) {
    // Maps by distance from the first booster, so the third one gets the event two after
    // CLICK_GAME_READY_BTN_BOOSTER_1. Both enums must list the boosters consecutively and in the
    // same order.
    return PimloEventType(int(PimloEventType::CLICK_GAME_READY_BTN_BOOSTER_1) + int(type) - int(TYPE_BOOST::Booster1));
}

void ItemShopBoost::Awake() {
    labelStyleBuyable = &Owner().Add<LabelStyleBuyable>();
    labelStyleBuyable->Init(*lblCoin);
    widBoostLock->SetActive(IsLock());
    btnInfo->Owner().SetActive(!IsLock());
    btnInfo->onClick.Set({this, &ItemShopBoost::OnClick_Info});
    if (G::ED) G::ED->AddEventListener(EventOf(type), this, &ItemShopBoost::OnClickGameReadyBtnBooster);
}

void ItemShopBoost::Init(BoosterBase& row, std::shared_ptr<DProdItemBoost> offer) {
    owner = &row;
    info = std::move(offer);
    isSelected = false;
    count = info->count;
    labelStyleBuyable->SetData(info->moneyType, info->price);
    Refresh();
}

// Reads info->count, not count. With a stock of 1 selected, count is 0 but this stays false, so
// the next tap puts the booster back instead of refunding a price that was never paid. Needs a
// non-null info.
bool ItemShopBoost::IsNoFree() const { return info->count <= 0; }

void ItemShopBoost::FlipFree() {
    isSelected = !isSelected;
    count += isSelected ? -1 : 1;
}

// ---- input

void ItemShopBoost::OnClickSelect() {
    if (owner && info) owner->OnClick_Boost(*this);
}

/// All ready panels receive this event, so only the visible one may act on it.
void ItemShopBoost::OnClickGameReadyBtnBooster(EUIEvent&) {
    // The stock check keeps a tutorial from spending money, because a tap on a booster without
    // stock would pay for it.
    if (IsActive() && info && info->count > 0) OnClickSelect();
}

void ItemShopBoost::OnClick_Info() {
    if (auto* panel = PopupControl::OpenPopup<PanelItemInfo>(TYPE_POPUP::ItemInfo)) panel->Init(TYPE_REWARD(type));
}

// ---- display

void ItemShopBoost::Refresh() {
    // A locked booster keeps its initial look, with the lock that Awake has switched on.
    if (IsLock()) return;
    sprCoinIcon->SetSprite(info->moneyType == TYPE_MONEY::coin ? "Icon_Coin" : "Icon_Gem");
    lblCoin->SetText(engine::Format("{0:N0}", info->price));
    widPriceCoin->SetActive(!isSelected && count == 0 && info->count != 1);
    widPriceDone->SetActive(isSelected);
    sprBgNormal->SetActive(!isSelected);
    sprBgSelected->SetActive(isSelected);
    sprCheck->SetActive(isSelected);
    widPriceFree->SetActive(!IsNoFree());
    freeRoot->SetActive(!isSelected);
    freeRootSelected->SetActive(isSelected);
    (isSelected ? lblFreeCountSelected : lblFreeCount)->SetText(std::to_string(count));
}

}  // namespace pimlo
