#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "net/records/people/DAccount.h"

namespace pimlo {

enum class LeaderboardType { StarTotalNum };

/// A way to sign in. Every operation calls back, later or within the call, with whether it succeeded.
class SocialServiceImpl {
public:
    using Callback = std::function<void(bool)>;
    /// "platformId", "name", "faceUrl", "smsStatus", "pushStatus", "publicStatus"; empty until the service knows the player.
    using Profile = std::map<std::string, std::string>;

    SocialServiceImpl(SocialServiceType type, std::string code, bool isReal)
        : isReal(isReal), platformType(type), platformCode(std::move(code)) {}
    virtual ~SocialServiceImpl() = default;

    virtual bool isLoggedIn() const { return false; }
    virtual void Init(Callback onComplete) = 0;
    virtual void CheckAuth(Callback onComplete) = 0;
    virtual void LogIn(Callback onComplete) = 0;
    virtual void LogOut(Callback onComplete) = 0;
    virtual void Unregister(Callback onComplete) { LogOut(std::move(onComplete)); }
    virtual void GetMyInfo(Callback onComplete) = 0;

    const bool isReal, isOptional = true;
    const SocialServiceType platformType;
    const std::string platformCode;  // by which the game server knows it
    Profile me;

protected:
    /// With the notification choices as they are now. Who has no name gets one that is made from the id.
    static Profile MakeProfile(const std::string& platformId, const std::string& name, const std::string& faceUrl);
};

class SocialGameServiceImpl : public SocialServiceImpl {
public:
    using SocialServiceImpl::SocialServiceImpl;
    virtual void SetScore(LeaderboardType type, int score, Callback onComplete) = 0;
    virtual void ShowLeaderboard(Callback onComplete) = 0;
    virtual void UpdateAchievement(const std::string& id, float previous, float current, float total, Callback onComplete) = 0;
    virtual void ShowAchievements(Callback onComplete) = 0;
};

class SocialFriendServiceImpl : public SocialServiceImpl {
public:
    using SocialServiceImpl::SocialServiceImpl;
    using Ids = std::vector<std::string>;  // of the platform
    virtual void GetFriends(Callback onComplete) = 0;
    virtual void SendMessage_Invite(const Ids& friends, Callback onComplete) = 0;
    virtual void SendMessage_SendKey(const Ids& friends, Callback onComplete) = 0;
    virtual void SendMessage_AskKey(const Ids& friends, Callback onComplete) = 0;
    virtual void SendMessage_SendRaceMessage(const std::string& toFriend, int turn, Callback onComplete) = 0;

    Ids friends;  // all that the last GetFriends has read
};

/// The three slots. The program fills the last two: until then nobody can sign in there.
struct SocialService {
    /// How the game server names platforms.
    enum SocialPlatformType { Facebook = 4, Guest = 5, GameCenter = 6, GooglePlay = 7, FakeFriendPlatform = 97, FakeGamePlatform = 98 };

    static SocialServiceImpl& guest();
    static SocialGameServiceImpl& game();
    static SocialFriendServiceImpl& friends();
    static SocialServiceImpl* Of(SocialServiceType type);  // none for no type

    static inline std::unique_ptr<SocialServiceImpl> guestSlot;
    static inline std::unique_ptr<SocialGameServiceImpl> gameSlot;
    static inline std::unique_ptr<SocialFriendServiceImpl> friendSlot;
};

}  // namespace pimlo
