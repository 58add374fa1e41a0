#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// Offers keys for a game mode: `batteryNormal`, `batteryCrazy` and `batteryRace`. The callback runs once the player has received keys.
class PanelKeyDoor : public BasePanel {
public:
    virtual void Init(Action onFinishPurchasingKey = {}) = 0;
};

}  // namespace pimlo
