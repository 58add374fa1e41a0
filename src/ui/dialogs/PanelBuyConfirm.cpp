/*
 * Asks whether to buy something at a given price, and shows a message that closes by itself.
 * InitCoin() and InitKey() choose the texts and pass on to Init(), which connects the buttons. A
 * tap on the buy button only sets isBought and begins closing; the stored action runs in
 * LazyDestroy() if that flag is set, so closing in another way drops it.
 */
#include "ui/dialogs/PanelBuyConfirm.h"
#include <utility>
#include "data/texts/Localization2.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/records/goods/DProd.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(PanelBuyConfirm) { FIELDS(btnClose, btnBuy, lblTitle, lblMessage, lblPrice, sprPrice); }
DESCRIBE(PanelBuyComplete) { FIELDS(openSfx, lblMessage); }

void PanelBuyConfirm::Init(TYPE_MONEY moneyType, const std::string& title, const std::string& message, int price, Action next) {
    onComplete = std::move(next);
    btnClose->onClick.Set({this, &PanelBuyConfirm::OnClick_Close});
    btnBuy->onClick.Set({this, &PanelBuyConfirm::OnClick_Buy});
    lblTitle->SetText(title);
    lblMessage->SetText(message);
    // Any money type other than cube gets the coin icon.
    sprPrice->SetSprite(moneyType == TYPE_MONEY::cube ? "Icon_Gem" : "Icon_Coin");
    lblPrice->SetText(engine::Format("{0:N0}", price));
}

void PanelBuyConfirm::InitCoin(const DProd& prod, Action next) {
    Init(prod.moneyType, Localization2::Get("@UI_DYN_SHOP_BUY_COIN_1"), Localization2::Get("@UI_DYN_SHOP_BUY_COIN_2"), prod.price,
         std::move(next));
}

void PanelBuyConfirm::InitKey(TYPE_MONEY moneyType, int price, Action next) {
    Init(moneyType, Localization2::Get("@UI_DYN_SHOP_BUY_BATTERY_1"), Localization2::Get("@UI_DYN_SHOP_BUY_BATTERY_2"), price,
         std::move(next));
}

void PanelBuyConfirm::OnClick_Buy() {
    isBought = true;
    Close();
}

void PanelBuyConfirm::LazyDestroy() {
    // The action is taken out even if nothing was bought, so it runs at most once, and before the
    // base class continues with the destruction.
    if (Action buy = std::exchange(onComplete, {}); buy && isBought) buy();
    BasePanel::LazyDestroy();
}

void PanelBuyComplete::InitPanel() {
    // Must be set before the base set-up; the opening is left to StartTweenDelay(), whose callback
    // plays the sound if there is one.
    autoStartTween = false;
    BasePanel::InitPanel();
    StartTweenDelay([this] {
        if (openSfx) openSfx->Play();
    });
}

void PanelBuyComplete::LazyStart() {
    BasePanel::LazyStart();
    ProcAutoClose();
}

void PanelBuyComplete::ProcAutoClose() { StartRoutine(CloseLater()); }
engine::Routine PanelBuyComplete::CloseLater() {
    // This time counts from LazyStart(), and the closing tween comes on top of it.
    co_await Seconds{1.15f};
    DestroyWithTween();
}

}  // namespace pimlo
