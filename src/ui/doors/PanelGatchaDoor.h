#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The machine from which the player draws random characters and pets.
class PanelGatchaDoor : public BasePanel {
public:
    virtual void Init(Action onSelect = {}) = 0;  // `onSelect` is not used at present
};

}  // namespace pimlo
