#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The way into the shops for coins and for cubes.
class PanelShopDoor : public BasePanel {
public:
    Action onPurchase;  // after something was bought
};

}  // namespace pimlo
