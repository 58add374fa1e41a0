#pragma once
#include "ui/BasePanel.h"

namespace engine {
class Button;
class JsonValue;
class Label;
}  // namespace engine

namespace pimlo {

struct DPrice;
struct EUIEvent;

/// Tells that something costs more coins than the player has, and sells the missing ones for cubes.
class PanelNeedCoin : public BasePanel {
    struct Description;

public:
    /// Whoever has too little for a price, of whatever money, hears where there is more.
    static void Offer(const DPrice& price);
    void Init(int price);  // of what the player wanted
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void Show() override;
    void ShowSample() override;
    void OnClickBuy();
    void ClickBtn_Buy() { OnClickBuy(); }
    void OnClickShop();
    void OnClickClose() { Close(); }

    Action onPurchase;            // after coins were bought in the shop
    Action onPurchaseByCube;      // after the missing ones were bought here
    Action onPurchaseNeededCube;  // the cubes that they cost were bought: ask again

private:
    void Count();
    void OnBought(const engine::JsonValue&);
    void OnShop(EUIEvent& e);

    engine::Ref<engine::Button> btnBuy, btnShop, btnClose;
    engine::Ref<engine::Label> lblCoinToBuy, lbCubePrice;
    int price = 0, needCoin = 0, needCube = 0;
    bool purchaseCubeForCoin = false;  // cubes were bought for this, and nothing has been done with them yet
    bool openShopCube = false, openShopCoin = false;
};

}  // namespace pimlo
