#pragma once
#include <memory>
#include "ui/BasePanel.h"

namespace pimlo {

struct DUser;

/// Shows what a player has: a friend, somebody of a rank list, or the player.
class PanelFriendCardDoor : public BasePanel {
public:
    virtual void Init(std::shared_ptr<DUser> user) = 0;
};

}  // namespace pimlo
