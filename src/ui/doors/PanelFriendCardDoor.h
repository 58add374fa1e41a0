#pragma once
#include <memory>
#include "ui/BasePanel.h"

namespace pimlo {

struct DUser;

/// Profile card of a friend, of another player in a ranking, or of the player.
class PanelFriendCardDoor : public BasePanel {
public:
    virtual void Init(std::shared_ptr<DUser> user) = 0;
};

}  // namespace pimlo
