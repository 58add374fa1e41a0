/*
 * Supplies what sets three friend lists apart: for each, a Message with its row template, its way
 * to send, its request, the id it uses and its confirmation popup. The invitation list also brings
 * its own people and records who was invited.
 */
#include "social/friends/FriendLists.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "net/SocialControl.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(MyFriendList) {}
DESCRIBE(InvitationList) {}
DESCRIBE(KeyAskList) {}

const FriendPickList::Message& MyFriendList::TheMessage() const {
    // Built on the first call and kept as a static, so the returned reference stays valid.
    static const Message key{
        "Scene/PanelItems/ItemMyFriendList", 1, &SocialControl::SendMessage_SendKey, "SEND", &GSApiImpl::SendKey, &DUser::uid,
        TYPE_POPUP::keySendConfirm};
    return key;
}
void MyFriendList::OnNotSent() { PopupControl::ShowSocialNotification(9, 2); }

const FriendPickList::Message& InvitationList::TheMessage() const {
    // Invitations identify a friend by `pid`, while the two key lists use `uid`.
    static const Message invitation{
        "Scene/PanelItems/ItemInvitationList", 2, &SocialControl::SendMessage_Invite, "INVITE", &GSApiImpl::InvateFriends, &DUser::pid,
        TYPE_POPUP::invitationConfirm};
    return invitation;
}
std::vector<DFriend::UserPtr> InvitationList::People() const {
    // The list of friends may not be there yet; the result is then empty.
    return G::FRIENDS ? G::FRIENDS->GetPlatformUsers() : std::vector<DFriend::UserPtr>();
}
/// From now on they count as friends in the game, so that the next list leaves them out.
void InvitationList::MarkInvited(DUserFriend& user, const engine::JsonValue& answer) {
    // The flag is set first, so whatever UpdateByJson takes from the answer is applied on top of
    // it.
    user.invited = true;
    user.UpdateByJson(answer);
}

const FriendPickList::Message& KeyAskList::TheMessage() const {
    static const Message wish{
        "Scene/PanelItems/ItemKeyAskList", 2, &SocialControl::SendMessage_AskKey, "REQUEST", &GSApiImpl::AskKey, &DUser::uid,
        TYPE_POPUP::keyRequestConfirm};
    return wish;
}

}  // namespace pimlo
