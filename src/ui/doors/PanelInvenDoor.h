#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The collections of characters and of pets.
class PanelInvenDoor : public BasePanel {
public:
    /// Opens a group at the member with pid `focusPid`. tutorialCheck: a tutorial may start when the panel is open.
    virtual void Init(int selectedGid, int focusPid, bool tutorialCheck) = 0;
    void Init(int selectedGid, int focusPid) { Init(selectedGid, focusPid, false); }
    /// Opens a group at the character or pet in use.
    virtual void Init(int selectedGid, bool tutorialCheck) = 0;
};

}  // namespace pimlo
