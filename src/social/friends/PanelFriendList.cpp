/*
 * Brings the friends up to date before the panels show them. InitPanel() either goes straight to
 * LazyInitPanel() or first runs UpdateFriend() and AskServer(), whose success and error paths both
 * end there too. The derived panels then fill their lists and notices, and the invitation button
 * leads to the second tab of PanelFriendList.
 */
#include "social/friends/PanelFriendList.h"
#include <memory>
#include <utility>
#include "core/G.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "net/SocialControl.h"
#include "social/account/LoginNotices.h"
#include "social/friends/FriendPickList.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/lists/TabView.h"

namespace pimlo {

using engine::JsonValue;
using engine::Ref;
using engine::world;

DESCRIBE(EmptyFriendsNotice) {
    FIELDS(root);
    OPERATIONS(OnClick_Invite);
}
DESCRIBE(PanelFriendList) { FIELDS(myFriendList, invitationList, emptyFriendsNotice, nobodyToInvite, logoutNotice, tabView); }
DESCRIBE(PanelKeyAsk) { FIELDS(keyAskList, emptyFriendsNotice); }

void EmptyFriendsNotice::Awake() { root->SetActive(false); }

void EmptyFriendsNotice::Init(BasePanel::Action onInvite) { Init(G::FRIENDS && G::FRIENDS->GetGameUsers().empty(), std::move(onInvite)); }

void EmptyFriendsNotice::Init(bool isEmpty, BasePanel::Action onInvite) {
    onClick_Invite = std::move(onInvite);
    // Hidden while signed out, when an empty list does not mean that the player has no friends
    // here.
    root->SetActive(isEmpty && SocialControl::isFriendLoggedIn());
}

// ---- updating the friends

template <class Door>
void FriendsPanel<Door>::InitPanel() {
    this->autoStartTween = false;
    Door::InitPanel();
    this->StartTweenDelay([this] {
        constexpr double lasts = 1800;  // seconds
        const double last = LastUpdatedTime();
        // After an update at 1000 seconds, the next one is due once the clock has passed 2800.
        if (last == 0 || world.realTime > last + lasts) return UpdateFriend();
        this->DoAfterTweenCompleted([this] { LazyInitPanel(); });
    });
}

/// Gets the list from the social network first, because the server only answers for the friends it is asked about.
template <class Door>
void FriendsPanel<Door>::UpdateFriend() {
    // The result is ignored: the server is asked even if the social network failed, about the
    // friends known so far.
    SocialControl::GetFriends([self = Ref(this), waiting = std::make_shared<Waiting>()](bool) {
        if (self) self->AskServer();
        waiting->End();
    });
}

template <class Door>
void FriendsPanel<Door>::AskServer() {
    Ask(this, &GSApiImpl::GetFriends, DRequestParam("friend", G::FRIENDS->GetFriendIdListForUpdate()), &FriendsPanel::UpdateFriend_Complete,
        &FriendsPanel::UpdateFriend_Error);
}

template <class Door>
void FriendsPanel<Door>::UpdateFriend_Complete(const JsonValue& reply) {
    G::FRIENDS->AddByServer(reply["friends"].Items());
    // Set only after a success, so a failed update does not start the half hour.
    LastUpdatedTime() = world.realTime;
    UpdateFriend_Error();
}

/// Also called after a success. After an error, the panel shows the friends known already and the next opening tries again.
template <class Door>
void FriendsPanel<Door>::UpdateFriend_Error() {
    this->DoAfterTweenCompleted([this] { LazyInitPanel(); });
}

// ---- panels

double& PanelFriendList::LastUpdatedTime() { return G::FRIENDS->lastUpdatedTime; }
// Each panel has its own time, so an update for one does not delay the other's. Both are kept in
// G::FRIENDS and outlast the panels.
double& PanelKeyAsk::LastUpdatedTime() { return G::FRIENDS->lastUpdatedTimeForKeys; }

void PanelFriendList::Start() {
    // The index is read when the click runs, so OpenInvitationTab() can still change the first tab
    // until then.
    DoAfterOneFrame([this] { tabView->Click_Tab(startTabIndex); });
}

void PanelFriendList::OpenInvitationTab() {
    startTabIndex = INVITATION_TAB_INDEX;
    // Before the lists are filled, only the index is stored, for the click in Start().
    if (init) tabView->Click_Tab(INVITATION_TAB_INDEX);
}

void PanelFriendList::LazyInitPanel() {
    myFriendList->Init();
    invitationList->Init();
    emptyFriendsNotice->Init([this] { OpenInvitationTab(); });
    const bool isEmpty = G::FRIENDS->GetPlatformUsers().empty();
    nobodyToInvite->SetActive(SocialControl::isFriendLoggedIn() && isEmpty);
    logoutNotice->Init(isEmpty);
    // From here on, OpenInvitationTab() switches the tab directly.
    init = true;
}

void PanelKeyAsk::LazyInitPanel() {
    keyAskList->Init();
    emptyFriendsNotice->Init([this] {
        // This panel closes even if the friends panel could not be opened.
        if (auto* friends = PopupControl::OpenPopup<PanelFriendListDoor>(TYPE_POPUP::friends)) friends->OpenInvitationTab();
        Close();
    });
}

}  // namespace pimlo
