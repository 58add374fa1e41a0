#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The way into the collections of characters and of pets.
class PanelInvenDoor : public BasePanel {
public:
    /// A group, and the pid of the member to show first. `tutorialCheck`: a lesson may begin when it has opened.
    virtual void Init(int selectedGid, int focusPid, bool tutorialCheck) = 0;
    void Init(int selectedGid, int focusPid) { Init(selectedGid, focusPid, false); }
    /// With the one that the player has chosen.
    virtual void Init(int selectedGid, bool tutorialCheck) = 0;
};

}  // namespace pimlo
