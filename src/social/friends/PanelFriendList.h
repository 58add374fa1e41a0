#pragma once
#include "ui/doors/PanelFriendListDoor.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

class FacebookLogoutNoticeMsg;
class FriendPickList;
class TabView;

/// Notice for players who are signed in to the social network but have no friends in the game. Its button leads to the invitations.
class EmptyFriendsNotice : public engine::Component {
protected:
    struct Description;

public:
    void Init(BasePanel::Action onClick_Invite);
    void OnClick_Invite() { onClick_Invite(); }

protected:
    void Awake() override;
    void Init(bool isEmpty, BasePanel::Action onClick_Invite);

private:
    engine::Ref<engine::SceneObject> root;
    BasePanel::Action onClick_Invite = [] {};
};

/// Base of the panels that show friends. Updates them from the server when the panel opens, at most every half hour. If that fails, the
/// panel shows the friends known already.
template <class Door>
class FriendsPanel : public Door {
public:
    void InitPanel() override;
    void Close() override { this->DestroyWithTween(); }

protected:
    virtual void LazyInitPanel() = 0;       // called when the panel is open and the friends have been updated
    virtual double& LastUpdatedTime() = 0;  // real time in seconds; 0 = never

private:
    void UpdateFriend();
    void AskServer();
    void UpdateFriend_Complete(const engine::JsonValue& reply);
    void UpdateFriend_Error();
};

/// The player's friends in the game, and a second tab with those who can be invited.
class PanelFriendList : public FriendsPanel<PanelFriendListDoor> {
    struct Description;

public:
    void OpenInvitationTab() override;

protected:
    void Start() override;
    void LazyInitPanel() override;
    double& LastUpdatedTime() override;

private:
    static constexpr int INVITATION_TAB_INDEX = 1;
    engine::Ref<FriendPickList> myFriendList, invitationList;
    engine::Ref<EmptyFriendsNotice> emptyFriendsNotice;
    engine::Ref<engine::SceneObject> nobodyToInvite;
    engine::Ref<FacebookLogoutNoticeMsg> logoutNotice;
    engine::Ref<TabView> tabView;
    bool init = false;
    int startTabIndex = 0;
};

/// Lets the player ask friends for keys.
class PanelKeyAsk : public FriendsPanel<BasePanel> {
    struct Description;

protected:
    void LazyInitPanel() override;
    double& LastUpdatedTime() override;

private:
    engine::Ref<FriendPickList> keyAskList;
    engine::Ref<EmptyFriendsNotice> emptyFriendsNotice;
};

}  // namespace pimlo
