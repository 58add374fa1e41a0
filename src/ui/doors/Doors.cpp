// A "door" is the interface of a panel or component that another folder implements. Screens open each other through doors, so that they
// need not include each other. The abstract components are described here, because templates refer to them.
#include "engine/template/Describe.h"
#include "net/account/GSSocialLogin.h"
#include "ui/PopupControl.h"
#include "ui/doors/AdvStageRankDoor.h"
#include "ui/doors/PanelCrazyOpenDoor.h"
#include "ui/doors/PanelSocialLoginConfirmDoor.h"

namespace pimlo {

DESCRIBE(AdvStageRankDoor) {}
DESCRIBE(PanelCrazyOpenDoor) {}

void PanelSocialLoginConfirmDoor::LogInFriends() {
    GSSocialLogin::impl->LogInFriendSocial([] {
        auto* panel = PopupControl::OpenPopup<PanelSocialLoginConfirmDoor>(TYPE_POPUP::SocialLoginConfirm);
        if (panel) panel->Init(SocialType::Friend, true);
    });
}

}  // namespace pimlo
