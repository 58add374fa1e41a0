#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The offer of keys for a mode, `batteryNormal`, `batteryCrazy` and `batteryRace`. What it is given is called once keys have come.
class PanelKeyDoor : public BasePanel {
public:
    virtual void Init(Action onFinishPurchasingKey = {}) = 0;
};

}  // namespace pimlo
