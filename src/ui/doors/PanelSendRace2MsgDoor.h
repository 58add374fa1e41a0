#pragma once
#include <memory>
#include "ui/BasePanel.h"

namespace pimlo {

struct DUser;

/// After a won duel, offers to send a message to the beaten friend.
class PanelSendRace2MsgDoor : public BasePanel {
public:
    virtual void Init(std::shared_ptr<DUser> rival) = 0;
};

}  // namespace pimlo
