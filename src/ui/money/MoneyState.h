#pragma once
#include "core/constants/TYPE_POPUP.h"
#include "engine/scene/Component.h"
#include "net/records/goods/DPrice.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace pimlo {

/// Shows the player's balance of one currency, refreshed every half second.
class MoneyState : public engine::Component {
protected:
    struct Description;

public:
    void SetCurMoney(int money);
    int GetMoney() const;

protected:
    void Awake() override { Init(); }
    void OnEnable() override { StartRoutine(UpdateMoney()); }
    virtual void Init() { SetCurMoney(0); }
    TYPE_MONEY moneyType = TYPE_MONEY::coin;

private:
    engine::Routine UpdateMoney();
    engine::Ref<engine::Label> lbMoney;
    int curMoney = 0;
};

/// Adds a button that opens the shop for that currency.
class BuyableMoneyState : public MoneyState {
    struct Description;

public:
    void OnClick_Buy();

protected:
    void Init() override;

private:
    TYPE_POPUP Shop() const;
    engine::Ref<engine::Button> btnBuy;  // optional
};

}  // namespace pimlo
