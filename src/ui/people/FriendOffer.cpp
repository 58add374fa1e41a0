/*
 * Chooses between the two buttons by the friends in the game and the sign-in state; at most one is
 * visible.
 */
#include "ui/people/FriendOffer.h"
#include "core/G.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "net/SocialControl.h"
#include "net/records/people/DFriend.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendListDoor.h"
#include "ui/doors/PanelSocialLoginConfirmDoor.h"

namespace pimlo {

DESCRIBE(FriendOffer) {
    FIELDS(logIn, invite, toAll);
    OPERATIONS(OnClick_LogIn, OnClick_Invite);
}

void FriendOffer::Refresh() {
    // Missing friend data counts as no friends. A player with 3 friends sees logIn when signed out
    // and toAll is set, and neither button when signed in.
    const bool isAlone = !G::FRIENDS || G::FRIENDS->GetGameUsers().empty(), isIn = SocialControl::isFriendLoggedIn();
    logIn->Owner().SetActive(!isIn && (isAlone || toAll));
    invite->Owner().SetActive(isAlone && isIn);
}

void FriendOffer::OnClick_LogIn() { PanelSocialLoginConfirmDoor::LogInFriends(); }

void FriendOffer::OnClick_Invite() {
    if (auto* panel = PopupControl::OpenPopup<PanelFriendListDoor>(TYPE_POPUP::friends)) panel->OpenInvitationTab();
}

}  // namespace pimlo
