#pragma once
#include "social/friends/FriendPickList.h"

namespace pimlo {

/// Friends who play: each may be sent a key now and then.
class MyFriendList : public FriendPickList {
    struct Description;

public:
    bool IsSendable(const DUserFriend& user) const override { return user.batterySendable(); }

protected:
    const Message& TheMessage() const override;
    void OnNotSent() override;
};

/// Friends of the social network who do not play yet.
class InvitationList : public FriendPickList {
    struct Description;

public:
    bool IsSendable(const DUserFriend& user) const override { return !user.invited; }
    static void MarkInvited(DUserFriend& user, const engine::JsonValue& answer);

protected:
    const Message& TheMessage() const override;
    std::vector<DFriend::UserPtr> People() const override;
    void OnAnswered(DUserFriend& user, const engine::JsonValue& answer) override { MarkInvited(user, answer); }
};

/// Friends who play: each may be asked for a key now and then.
class KeyAskList : public FriendPickList {
    struct Description;

public:
    bool IsSendable(const DUserFriend& user) const override { return user.enabledNotification() && user.batteryRequestable(); }

protected:
    const Message& TheMessage() const override;
};

}  // namespace pimlo
