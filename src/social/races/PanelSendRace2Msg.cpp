/*
 * Sends a race message to the player given to Init() and closes the panel once it has been sent.
 */
#include "social/races/PanelSendRace2Msg.h"
#include <utility>
#include "core/G.h"
#include "engine/template/Describe.h"
#include "net/SocialControl.h"
#include "net/records/people/DUser.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/Ask.h"

namespace pimlo {

using engine::Ref;

DESCRIBE(PanelSendRace2Msg) { OPERATIONS(OnClick_OK); }

void PanelSendRace2Msg::Init(std::shared_ptr<DUser> beaten) {
    friendInfo = std::move(beaten);
    StartTweenDelay();
}

/// Stays open if the message could not be sent, so that the player can try again.
void PanelSendRace2Msg::OnClick_OK() {
    if (!friendInfo) return Close();
    // The turn sent is one above that of the current stage, so 3 gives 4, or 1 without a stage.
    // The race lobby itself must exist.
    const int turn = G::LOBBY_RAC->stage ? G::LOBBY_RAC->stage->turn + 1 : 1;
    SocialControl::SendMessage_SendRaceMessage(friendInfo->pid, turn,
                                               [self = Ref(this), waiting = std::make_shared<Waiting>()](bool success) {
                                                   // Ends the waiting first, whether or not the sending
                                                   // succeeded or the panel still exists.
                                                   waiting->End();
                                                   if (success && self) self->Close();
                                               });
}

}  // namespace pimlo
