#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// `TYPE_POPUP::friends`, the player's friend list.
class PanelFriendListDoor : public BasePanel {
public:
    /// Call right after opening the panel to start with the friends who can be invited.
    virtual void OpenInvitationTab() = 0;
};

}  // namespace pimlo
