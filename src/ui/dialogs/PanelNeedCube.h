#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// Tells that something costs more cubes than the player has.
class PanelNeedCube : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void OnClickClose();

    Action onPurchase;    // after cubes were bought
    Action onClickClose;  // by its button; the back key only closes
};

}  // namespace pimlo
