#pragma once
#include "ui/dialogs/PanelConfirmBase.h"

namespace pimlo {

/// Shown when the player cannot afford a price in cubes. Leads to the cube shop.
class PanelNeedCube : public BasePanel {
    struct Description;

public:
    void Close() override;
    void OnClickBuy();
    void OnClickClose() { Close(); }

    Action onPurchase;    // called after cubes were bought in the shop
    Action onClickClose;  // called when the player closes the panel without going to the shop
};

/// Shown when the player has too few black gems, which cannot be bought.
class PanelNeedBlackGem : public PanelConfirmBase {
    struct Description;

public:
    void InitPanel() override;
    void ShowSample() override {}
};

}  // namespace pimlo
