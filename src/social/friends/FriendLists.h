#pragma once
#include "social/friends/FriendPickList.h"

namespace pimlo {

/// Friends in the game, to send them keys. Each can be sent one only after some time has passed since the last.
class MyFriendList : public FriendPickList {
    struct Description;

public:
    bool IsSendable(const DUserFriend& user) const override { return user.batterySendable(); }

protected:
    const Message& TheMessage() const override;
    void OnNotSent() override;
};

/// Friends from the social network who do not play yet, to invite them.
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

/// Friends in the game, to ask them for keys. Each can be asked only after some time has passed since the last request.
class KeyAskList : public FriendPickList {
    struct Description;

public:
    bool IsSendable(const DUserFriend& user) const override { return user.enabledNotification() && user.batteryRequestable(); }

protected:
    const Message& TheMessage() const override;
};

}  // namespace pimlo
