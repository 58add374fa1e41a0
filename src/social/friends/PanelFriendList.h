#pragma once
#include <cstdint>
#include "ui/doors/PanelFriendListDoor.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

class FacebookLogoutNoticeMsg;
class FriendPickList;
class TabView;

/// Who is signed in at the social network and has no friends who play may invite some.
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

/// Asks once in half an hour how the friends are, and shows them. Without an answer it shows what is known.
template <class Door>
class FriendsPanel : public Door {
public:
    void InitPanel() override;
    void Close() override { this->DestroyWithTween(); }

protected:
    virtual void LazyInitPanel() = 0;  // it has opened, and the friends are known
    virtual std::int64_t& LastUpdatedTime() = 0;

private:
    void UpdateFriend();
    void AskServer();
    void UpdateFriend_Complete(const engine::JsonValue& reply);
    void UpdateFriend_Error();
};

/// The player's friends, and those who might become some.
class PanelFriendList : public FriendsPanel<PanelFriendListDoor> {
    struct Description;

public:
    void OpenInvitationTab() override;

protected:
    void Start() override;
    void LazyInitPanel() override;
    std::int64_t& LastUpdatedTime() override;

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

/// Short of keys: friends may send one.
class PanelKeyAsk : public FriendsPanel<BasePanel> {
    struct Description;

protected:
    void LazyInitPanel() override;
    std::int64_t& LastUpdatedTime() override;

private:
    engine::Ref<FriendPickList> keyAskList;
    engine::Ref<EmptyFriendsNotice> emptyFriendsNotice;
};

}  // namespace pimlo
