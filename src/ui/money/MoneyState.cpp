/*
 * Checks one currency's balance from a routine and rewrites the label when it has changed. Awake
 * runs the virtual Init, where BuyableMoneyState also sets up its shop button, and OnEnable starts
 * the routine.
 */
#include "ui/money/MoneyState.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DMoney.h"
#include "ui/BasePanel.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(MoneyState) { FIELDS(lbMoney, moneyType); }
DESCRIBE(BuyableMoneyState) {
    FIELDS(btnBuy);
    OPERATIONS(OnClick_Buy);
}

// Gives 0 if there is no amount for this currency. G::MONEY must exist, which UpdateMoney tests
// before calling.
int MoneyState::GetMoney() const { return G::MONEY->Of(moneyType).value_or(0); }

void MoneyState::SetCurMoney(int money) {
    curMoney = money;
    lbMoney->SetText(engine::Format("{0:N0}", money));
}

engine::Routine MoneyState::UpdateMoney() {
    while (true) {
        // Comes before the wait, so enabling refreshes the label at once.
        if (G::MONEY && GetMoney() != curMoney) SetCurMoney(GetMoney());
        co_await Seconds{0.5f};
    }
}

void BuyableMoneyState::Init() {
    MoneyState::Init();
    if (!btnBuy) return;
    btnBuy->onClick.Set({this, &BuyableMoneyState::OnClick_Buy});
    // A currency without a shop gets no visible button.
    btnBuy->Owner().SetActive(Shop() != TYPE_POPUP::none);
}

/// `none` for black gems, which are not sold.
TYPE_POPUP BuyableMoneyState::Shop() const {
    return moneyType == TYPE_MONEY::coin ? TYPE_POPUP::coinShop : moneyType == TYPE_MONEY::cube ? TYPE_POPUP::cubeShop : TYPE_POPUP::none;
}

void BuyableMoneyState::OnClick_Buy() {
    const BasePanel* top = PopupControl::GetTopPopup();
    if (!top || top->popupType != Shop()) PopupControl::OpenPopup(Shop());  // otherwise that shop is open already
}

}  // namespace pimlo
