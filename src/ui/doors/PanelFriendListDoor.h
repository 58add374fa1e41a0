#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The player's friends, `friends`. Called right after opening, it begins with those who might become friends.
class PanelFriendListDoor : public BasePanel {
public:
    virtual void OpenInvitationTab() = 0;
};

}  // namespace pimlo
