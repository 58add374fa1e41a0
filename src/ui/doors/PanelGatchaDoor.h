#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The machine that draws characters and pets.
class PanelGatchaDoor : public BasePanel {
public:
    virtual void Init(Action onSelect = {}) = 0;  // called when something drawn was chosen
};

}  // namespace pimlo
