#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The way into the panels where one gets keys, one for each mode.
class PanelKeyDoor : public BasePanel {
public:
    virtual void Init() = 0;
};

}  // namespace pimlo
