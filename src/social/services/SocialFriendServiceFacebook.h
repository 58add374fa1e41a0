/*
 * Reports results through callbacks, which may run before the method returns, as in Init() or in
 * CheckAuth() with a valid token. Requests go through one LocalAccounts object, and GetFriends()
 * fills the list that ForgetStrangers() then checks.
 */
#pragma once
#include "net/account/SocialService.h"
#include "social/services/LocalAccounts.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// The social network: the player's profile and friends, and messages to them.
class SocialFriendServiceFacebook : public SocialFriendServiceImpl {
public:
    SocialFriendServiceFacebook();
    bool isLoggedIn() const override;
    void Init(Callback onComplete) override { onComplete(true); }
    void CheckAuth(Callback onComplete) override;
    void LogIn(Callback onComplete) override;
    void LogOut(Callback onComplete) override;
    void GetMyInfo(Callback onComplete) override;
    void GetFriends(Callback onComplete) override;
    void SendMessage_Invite(const Ids& to, Callback onComplete) override;
    void SendMessage_SendKey(const Ids& to, Callback onComplete) override;
    void SendMessage_AskKey(const Ids& to, Callback onComplete) override;
    void SendMessage_SendRaceMessage(const std::string& toFriend, int turn, Callback onComplete) override;

private:
    void ReadProfile(const engine::JsonValue& reply);
    // For a profile request without a usable answer; ReadProfile() takes a reply that has an id.
    void KeepProfile();
    void ReadFriends(const engine::JsonValue& reply, const char* key, bool isGameFriend);
    void ForgetStrangers();
    void Send(const Ids& to, const std::string& title, const std::string& message, int errorNotificationId, Callback onComplete);

    // The folder name is also part of the storage keys, which keeps this sign-in apart from the
    // one for games.
    const LocalAccounts accounts{"social"};
};

}  // namespace pimlo
