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

/// Shown when the player cannot afford a price in coins. Sells the missing coins for cubes.
class PanelNeedCoin : public BasePanel {
    struct Description;

public:
    /// For a price in any currency that the player cannot afford: opens this panel, PanelNeedCube or PanelNeedBlackGem.
    static void Offer(const DPrice& price);
    void Init(int price);  // price in coins
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void Show() override;
    void ShowSample() override;
    void OnClickBuy();
    void ClickBtn_Buy() { OnClickBuy(); }
    void OnClickShop();
    void OnClickClose() { Close(); }

    Action onPurchase;            // called after coins were bought in the shop
    Action onPurchaseByCube;      // called after the missing coins were bought in this panel
    Action onPurchaseNeededCube;  // called after the player got enough cubes; the opener may ask again

private:
    void Count();
    void OnBought(const engine::JsonValue&);
    void OnShop(EUIEvent& e);

    engine::Ref<engine::Button> btnBuy, btnShop, btnClose;
    engine::Ref<engine::Label> lblCoinToBuy, lbCubePrice;
    int price = 0, needCoin = 0, needCube = 0;
    bool purchaseCubeForCoin = false;  // cubes were bought, but not yet spent on the missing coins
    bool openShopCube = false, openShopCoin = false;
};

}  // namespace pimlo
