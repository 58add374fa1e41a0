#pragma once
#include "ui/dialogs/PanelConfirmBase.h"

namespace pimlo {

/// Shown when the player cannot afford a price in cubes. Leads to the cube shop.
class PanelNeedCube : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void OnClickBuy();
    void OnClickClose();

    Action onPurchase;    // called after cubes were bought in the shop
    Action onClickClose;  // called when the player closes the panel by its button, not by the back key
};

/// Shown when the player has too few black gems, which cannot be bought.
class PanelNeedBlackGem : public PanelConfirmBase {
    struct Description;

public:
    void InitPanel() override;
    void ShowSample() override {}
};

}  // namespace pimlo
