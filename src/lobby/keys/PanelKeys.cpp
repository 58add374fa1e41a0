/*
 * Shows the keys of one game mode and runs the two ways to refill them. The base class does all
 * the work and asks its subclass only for the key type, from which amount, maximum and price
 * follow. InitPanel wires the buttons, Init fills the display, and Update keeps the countdown
 * current. Buying goes through a confirm popup and a server request, an ad through WatchFilm and a
 * report to the server; both meet in Finish, which opens the confirmation and hands it the
 * caller's callback.
 */
#include "lobby/keys/PanelKeys.h"
#include <utility>
#include "core/G.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "core/time/TimeUtil.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/DRequestParam.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/TYPE_FILM.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/WatchFilm.h"
#include "ui/dialogs/PanelBuyConfirm.h"
#include "ui/dialogs/PanelNeedCoin.h"
#include "ui/money/LabelStyleBuyable.h"

namespace pimlo {

DESCRIBE(PanelKeyBase) {
    FIELDS(btnClose, btnBuy, btnAD, btnInvailidAd, modeZero, modeLessThanMax, modeFull, lblPrice, lblCountList, lblRemainList, moneyIcon);
}
DESCRIBE(PanelKeyAdventure) { FIELDS(btnAsk); }
DESCRIBE(PanelKeyCrazy) {}
DESCRIBE(PanelKeyRace) {}
DESCRIBE(PanelKeyPurchaseConfirm) { FIELDS(keyIcon, keyCount); }

int PanelKeyBase::GetKeyAmount() const { return G::BATTERY->GetCount(GetKeyType()); }
int PanelKeyBase::GetMaxKeyAmount() const { return G::BATTERY->GetMax(GetKeyType()); }
// The record is dereferenced directly, so G::PRICE must hold a price for each key type that has a
// panel.
const DPrice& PanelKeyBase::GetPrice() const { return *G::PRICE->GetKeyPrice(GetKeyType()); }
// Builds the name used for analytics and ads, such as KEY_2 for the type with value 2. Renumbering
// the enum would change these names.
static std::string NameOf(TYPE_BATTERY type) { return "KEY_" + std::to_string(int(type)); }

void PanelKeyBase::InitPanel() {
    // The opening tween is left to Init, which starts it with StartTweenDelay.
    autoStartTween = false;
    btnClose->onClick.Set({this, &PanelKeyBase::Close});
    btnBuy->onClick.Set({this, &PanelKeyBase::OnClick_Buy});
    btnAD->onClick.Set({this, &PanelKeyBase::OnClick_AD});
    BasePanel::InitPanel();
}

// The display is filled in the delayed callback, so labelStyleBuyable is null until then. It has
// to exist before SetKeyPrice, which passes the price on to it.
void PanelKeyBase::Init(Action onFinish) {
    onFinishPurchasingKey = std::move(onFinish);
    StartTweenDelay([this] {
        labelStyleBuyable = &Owner().Add<LabelStyleBuyable>();
        labelStyleBuyable->Init(*lblPrice);
        SetMode();
        SetKeyPrice();
    });
}

// ---- display

/// Without a key the labels show the maximum, which is what a purchase gives.
void PanelKeyBase::SetMode() {
    // With a maximum of 5, a count of 0 shows modeZero and the text 5, 3 shows modeLessThanMax and
    // 3, and 7 shows modeFull and 7. Exactly one mode is active.
    const int count = GetKeyAmount(), most = GetMaxKeyAmount();
    modeZero->SetActive(count == 0);
    modeLessThanMax->SetActive(count > 0 && count < most);
    modeFull->SetActive(count > 0 && count >= most);
    for (auto& label : lblCountList) label->SetText(std::to_string(count == 0 ? most : count));
    if (count > 0) return;
    // The ad buttons are set only when no key is left. The failure is read before Reset() and kept
    // in a local, so both buttons follow the same answer.
    const bool hasFailed = AdService::impl->IsFailedRequest();
    if (hasFailed) AdService::impl->Reset();
    btnInvailidAd->SetActive(hasFailed);
    btnAD->Owner().SetActive(!hasFailed);
}

void PanelKeyBase::SetKeyPrice() {
    const DPrice& price = GetPrice();
    // For any other kind of money the icon keeps its present sprite.
    if (price.type == TYPE_MONEY::coin || price.type == TYPE_MONEY::cube)
        moneyIcon->SetSprite(price.type == TYPE_MONEY::cube ? "Icon_Gem" : "Icon_Coin");
    lblPrice->SetText(std::to_string(price.price));
    labelStyleBuyable->SetData(price.type, price.price);
}

void PanelKeyBase::SetRemainTime() {
    // A full battery has nothing to wait for and shows 0. Negative times are raised to 0 as well.
    const int seconds = GetKeyAmount() < GetMaxKeyAmount() ? std::max(G::BATTERY->GetRemainTime(GetKeyType()), 0) : 0;
    // Update calls this every frame, but the labels are written only when the second changes.
    // shownSeconds starts at -1, which no clamped time can equal, so the first call always writes.
    if (std::exchange(shownSeconds, seconds) == seconds) return;
    for (auto& label : lblRemainList) label->SetText(TimeUtil::ConvertTime(seconds));
}

// ---- refill for money

void PanelKeyBase::OnClick_Buy() {
    const DPrice& price = GetPrice();
    if (!G::MONEY->IsBuyable(price)) return PanelNeedCoin::Offer(price);
    auto* confirm = PopupControl::OpenPopup<PanelBuyConfirm>(TYPE_POPUP::buyConfirm);
    if (!confirm) return;
    // The confirm popup can outlive this panel, hence the test of the Ref before the request.
    confirm->InitKey(price.type, price.price, [self = engine::Ref(this)] {
        if (self) self->RequestToBuyKey();
    });
}

void PanelKeyBase::RequestToBuyKey() {
    // Tracked before the request goes out; TrackBuyComplete follows only in OnBought, so the two
    // differ by the purchases that did not go through.
    AnalyticService::impl->TrackBuy(NameOf(GetKeyType()), 1, "");
    Ask(this, &GSApiImpl::BuyKey, DRequestParam("bt", int(GetKeyType())), &PanelKeyBase::OnBought, &PanelKeyBase::Close);
}

void PanelKeyBase::OnBought(const engine::JsonValue&) {
    AnalyticService::impl->TrackBuyComplete(NameOf(GetKeyType()), 1, "");
    Finish(GetMaxKeyAmount());
}

// The caller's callback runs only from here on, so closing the panel without a refill does not
// trigger it. Normally it waits until the confirmation is closed. If that popup cannot be opened,
// it is called directly, or the caller would wait in vain.
void PanelKeyBase::Finish(int count) {
    Close();
    auto* panel = PopupControl::OpenPopup<PanelKeyPurchaseConfirm>(TYPE_POPUP::keyPurchaseConfirm);
    if (panel) return panel->Init(GetKeyType(), count, onFinishPurchasingKey);
    if (onFinishPurchasingKey) onFinishPurchasingKey();
}

// ---- one key for a video ad

void PanelKeyBase::OnClick_AD() {
    WatchFilm(NameOf(GetKeyType()), [self = engine::Ref(this)] {
        if (self) self->ReportWatched();
    });
}

// Runs after the ad; the key is announced only in OnWatched, once the server has answered the
// report.
void PanelKeyBase::ReportWatched() {
    Ask(this, &GSApiImpl::ReportWatchAd, DRequestParam("scene", int(TYPE_FILM::key), "pcode", int(GetKeyType())), &PanelKeyBase::OnWatched,
        &PanelKeyBase::Close);
}

void PanelKeyBase::OnWatched(const engine::JsonValue&) {
    AnalyticService::impl->TrackWatchComplete(NameOf(GetKeyType()), "");
    // An ad gives a single key, whereas a purchase fills up to the maximum.
    Finish(1);
}

// ---- adventure keys

void PanelKeyAdventure::InitPanel() {
    PanelKeyBase::InitPanel();
    btnAsk->onClick.Set({this, &PanelKeyAdventure::OnClick_Ask});
}

void PanelKeyAdventure::Update() {
    PanelKeyBase::Update();
    // Waits for the tween because Init fills the panel in a delayed callback. batteryCount starts
    // at -1, so the first pass refreshes the display once, and later ones do so only when the
    // number of keys has changed.
    if (!IsTweenCompleted() || batteryCount == GetKeyAmount()) return;
    batteryCount = GetKeyAmount();
    SetMode();
}

void PanelKeyAdventure::OnClick_Ask() {
    PopupControl::OpenPopup(TYPE_POPUP::keyAsk);
    DestroyWithoutTween();
}

// ---- confirmation

void PanelKeyPurchaseConfirm::Init(TYPE_BATTERY keyType, int count, Action onClose) {
    // Indexed by key type minus one, so the types must run from 1 to 3 in this order. A new type
    // needs an icon here.
    static constexpr const char* icons[] = {"Icon_KeyAdventure", "Icon_KeyCrazy", "Icon_KeyRace"};
    PanelConfirmBase::Init();
    keyIcon->SetSprite(icons[int(keyType) - 1]);
    keyCount->SetText(std::to_string(count));
    OnClosePanel = std::move(onClose);
}

}  // namespace pimlo
