#pragma once
#include <memory>
#include "ui/doors/PanelSendRace2MsgDoor.h"

namespace pimlo {

/// Offers to send a message to the friend whom the player has beaten in a duel.
class PanelSendRace2Msg : public PanelSendRace2MsgDoor {
    struct Description;

public:
    PanelSendRace2Msg() { autoStartTween = false; }
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { StartTweenDelay(); }
    void Init(std::shared_ptr<DUser> beaten) override;
    void OnClick_OK();

private:
    std::shared_ptr<DUser> friendInfo;
};

}  // namespace pimlo
