#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "net/records/people/DAccount.h"

namespace pimlo {

enum class LeaderboardType { StarTotalNum };

/// Base class of the services that a player can sign in to. Every function reports its success to the callback, possibly before it returns.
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

    const bool isReal, isOptional = true;  // isReal: false for fake and missing services
    const SocialServiceType platformType;
    const std::string platformCode;  // the game server's code for this service
    Profile me;

protected:
    /// Makes a profile with the current notification settings. If there is no name, one is made from the id.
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
    using Ids = std::vector<std::string>;  // ids on this platform
    virtual void GetFriends(Callback onComplete) = 0;
    virtual void SendMessage_Invite(const Ids& friends, Callback onComplete) = 0;
    virtual void SendMessage_SendKey(const Ids& friends, Callback onComplete) = 0;
    virtual void SendMessage_AskKey(const Ids& friends, Callback onComplete) = 0;
    virtual void SendMessage_SendRaceMessage(const std::string& toFriend, int turn, Callback onComplete) = 0;

    Ids friends;  // result of the last GetFriends()
};

/// The three services in use. app/StandIns.cpp sets the last two at program start; until then their logins fail.
struct SocialService {
    /// The game server's codes for platforms.
    enum SocialPlatformType { Facebook = 4, Guest = 5, GameCenter = 6, GooglePlay = 7, FakeFriendPlatform = 97, FakeGamePlatform = 98 };

    static SocialServiceImpl& guest();
    static SocialGameServiceImpl& game();
    static SocialFriendServiceImpl& friends();
    static SocialServiceImpl* Of(SocialServiceType type);  // null for SocialServiceType::None

    static inline std::unique_ptr<SocialServiceImpl> guestSlot;
    static inline std::unique_ptr<SocialGameServiceImpl> gameSlot;
    static inline std::unique_ptr<SocialFriendServiceImpl> friendSlot;
};

}  // namespace pimlo
