#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The way into the collections of characters and of pets.
class PanelInvenDoor : public BasePanel {
public:
    /// A group, and the pid of the member to show first.
    virtual void Init(int selectedGid, int focusPid) = 0;
};

}  // namespace pimlo
