#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The coin shop and the cube shop.
class PanelShopDoor : public BasePanel {
public:
    Action onPurchase;  // called after each purchase
};

}  // namespace pimlo
