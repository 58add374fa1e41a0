#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace pimlo {

enum class SocialServiceType;

/// What the player is signed in with: as a guest of this device, at the games service, at a social network.
/// There are no such services on this machine: only the guest is ever there.
struct SocialControl {
    static bool isGameLoggedIn() { return false; }
    static bool isFriendLoggedIn() { return false; }
    static SocialServiceType GetSocialType(std::string_view platformCode);
    /// The code by which the game server knows our social network.
    static std::string_view FriendPlatformCode() { return "97"; }

    static void SetScore(std::string_view /*leaderboard*/, int /*score*/) {}
    static void UpdateAchievements(const std::vector<std::string>& /*ids*/) {}
};

}  // namespace pimlo
