#pragma once
#include "ui/dialogs/PanelConfirmBase.h"

namespace pimlo {

/// Tells that something costs more cubes than the player has, and leads to their shop.
class PanelNeedCube : public BasePanel {
    struct Description;

public:
    void Close() override;
    void OnClickBuy();
    void OnClickClose() { Close(); }

    Action onPurchase;    // after cubes were bought
    Action onClickClose;  // by its button or the back key
};

/// Black gems can only be won.
class PanelNeedBlackGem : public PanelConfirmBase {
    struct Description;

public:
    void InitPanel() override;
    void ShowSample() override {}
};

}  // namespace pimlo
