#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace pimlo {

enum class LeaderboardType;
enum class SocialServiceType;

/// Manages the logins of the player: as a guest of this device, at the games service, and at a social network. Calls these services one
/// after another, chooses which name and picture the player has, and updates DRequestDefaultParam.
/// Each callback is called once. A second CheckAuth(), GetMyInfo(), Unregister() or logout replaces the callback of one that has not ended.
class SocialControl {
public:
    using Callback = std::function<void(bool)>;
    using Ids = std::vector<std::string>;

    static constexpr int SEND_LIMIT = 50;  // maximum number of friends per message

    // ---- login state
    static bool isGuestLoggedIn();
    static bool isGameLoggedIn();
    static bool isFriendLoggedIn();
    static bool IsLoggedIn(SocialServiceType type);
    /// The player's id on a platform; empty if not signed in there.
    static std::string GetPlatformID(SocialServiceType type);
    static SocialServiceType GetSocialType(std::string_view platformCode);
    /// The game server's code for our social network.
    static std::string_view FriendPlatformCode() { return "4"; }

    // ---- start-up, in this order. After Reset(), Init() runs again
    static void Init(Callback onComplete);
    static void Reset() { inited = false; }
    static void CheckAuth(Callback onComplete);
    static void GetMyInfo(Callback onComplete);

    // ---- login and logout. While the game runs, use GSSocialLogin, which also signs in at the game server again
    static void LogInGameSocial(Callback onComplete);
    static void LogInFriendSocial(Callback onComplete);
    static void LogOutGameSocial(Callback onComplete);
    static void LogOutFriendSocial(Callback onComplete);
    static void LogOutGuest(Callback onComplete);
    static void Unregister(Callback onComplete);

    // ---- the games service
    static void UpdateAchievements(const Ids& quests);
    static void SetScore(LeaderboardType type, int score);
    static void ShowAchievements(Callback onComplete);
    static void ShowLeaderboard(Callback onComplete);

    // ---- friends. Without a social network these succeed at once: the game server still has friends of its own
    static void GetFriends(Callback onComplete);
    static void SendMessage_Invite(const Ids& friends, Callback onComplete);
    static void SendMessage_SendKey(const Ids& friends, Callback onComplete);
    static void SendMessage_AskKey(const Ids& friends, Callback onComplete);
    static void SendMessage_SendRaceMessage(const std::string& toFriend, int turn, Callback onComplete);

    static inline std::map<std::string, std::string> me;  // the profile in use

private:
    static void BeGuest();
    static void UpdatePlatformCode();
    static void UpdateMyInfo();
    static void LogOut(SocialServiceType type);
    static void EndLogOut(bool success);
    static void EndGetMyInfo(bool success);

    static inline bool inited = false;
    static inline Callback onCompleteInit, onCompleteCheckAuth, onCompleteLogout, onCompleteUnregister, onCompleteGetMyInfo;
};

}  // namespace pimlo
