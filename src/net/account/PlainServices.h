/*
 * Declares sign-in services that need no vendor: the guest, a fake that accepts logins and an
 * empty one that refuses them. The stubs answer the game or friend functions with a fixed result,
 * and the fake and empty templates derive from a stub and add the login part. One template thus
 * serves both kinds of service. Functions defined in this header call back before they return, so
 * callers must be ready for that.
 */
#pragma once
#include "net/account/SocialService.h"

namespace pimlo {

/// Login as a guest of this device. Always available.
class SocialServiceGuest : public SocialServiceImpl {
public:
    // `code` becomes platformCode, which Init() passes on as the device type in the default
    // request parameters.
    explicit SocialServiceGuest(std::string code);
    bool isLoggedIn() const override;
    void Init(Callback onComplete) override;
    // Succeeds even when isLoggedIn() is false, so it does not tell whether the guest is
    // connected.
    void CheckAuth(Callback onComplete) override { onComplete(true); }
    void LogIn(Callback onComplete) override;
    void LogOut(Callback onComplete) override;
    // Only reports success: the profile was already filled by Init(), which therefore has to
    // finish first.
    void GetMyInfo(Callback onComplete) override { onComplete(true); }
};

// ---- services without a vendor: everything but the login is answered with `answer`

template <bool answer>
class SocialGameServiceStub : public SocialGameServiceImpl {
public:
    using SocialGameServiceImpl::SocialGameServiceImpl;
    // Read by the derived templates to choose the platform code, the saved flag and the id prefix
    // at compile time.
    static constexpr SocialServiceType TYPE = SocialServiceType::Game;
    void SetScore(LeaderboardType, int, Callback onComplete) override { onComplete(answer); }
    void ShowLeaderboard(Callback onComplete) override { onComplete(answer); }
    void UpdateAchievement(const std::string&, float, float, float, Callback onComplete) override { onComplete(answer); }
    void ShowAchievements(Callback onComplete) override { onComplete(answer); }
};

// Only the callback is served: ids and texts are ignored, and GetFriends() leaves the list
// `friends` as it was, even when the answer is true.
template <bool answer>
class SocialFriendServiceStub : public SocialFriendServiceImpl {
public:
    using SocialFriendServiceImpl::SocialFriendServiceImpl;
    static constexpr SocialServiceType TYPE = SocialServiceType::Friend;
    void GetFriends(Callback onComplete) override { onComplete(answer); }
    void SendMessage_Invite(const Ids&, Callback onComplete) override { onComplete(answer); }
    void SendMessage_SendKey(const Ids&, Callback onComplete) override { onComplete(answer); }
    void SendMessage_AskKey(const Ids&, Callback onComplete) override { onComplete(answer); }
    void SendMessage_SendRaceMessage(const std::string&, int, Callback onComplete) override { onComplete(answer); }
};

/// Accepts every login. The id is made from that of the device.
template <template <bool> class Stub>
class SocialServiceFake : public Stub<true> {
public:
    using Callback = SocialServiceImpl::Callback;
    SocialServiceFake();
    bool isLoggedIn() const override { return status == 1; }
    // Sets the current status once more, so the login state stays the same. It reports true even
    // when nobody is signed in; CheckAuth() is the call that tells.
    void Init(Callback onComplete) override { Set(status, onComplete); }
    void CheckAuth(Callback onComplete) override { onComplete(isLoggedIn()); }
    void LogIn(Callback onComplete) override { Set(1, onComplete); }
    void LogOut(Callback onComplete) override { Set(0, onComplete); }
    void GetMyInfo(Callback onComplete) override;

private:
    void Set(int to, const Callback& onComplete);
    // 1 when signed in, 0 when not. Change it through Set(), which keeps the saved flag in step.
    int status = 0;
};
using FakeGameService = SocialServiceFake<SocialGameServiceStub>;
using FakeFriendService = SocialServiceFake<SocialFriendServiceStub>;

/// A service that is not available: every login fails.
template <template <bool> class Stub>
class SocialServiceEmpty : public Stub<false> {
public:
    using Callback = SocialServiceImpl::Callback;
    // Uses the platform code "0" and a placeholder id. isLoggedIn() is not overridden, so it stays
    // false from the base class.
    SocialServiceEmpty();
    void Init(Callback onComplete) override { onComplete(false); }
    void CheckAuth(Callback onComplete) override { onComplete(false); }
    void LogIn(Callback onComplete) override { onComplete(false); }
    // Fails as well, so a caller must not wait for a successful logout here.
    void LogOut(Callback onComplete) override { onComplete(false); }
    void GetMyInfo(Callback onComplete) override { onComplete(false); }
};
using EmptyGameService = SocialServiceEmpty<SocialGameServiceStub>;
using EmptyFriendService = SocialServiceEmpty<SocialFriendServiceStub>;

}  // namespace pimlo
