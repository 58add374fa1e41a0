#pragma once
#include "net/account/SocialService.h"
#include "social/services/LocalAccounts.h"

namespace pimlo {

/// The games service: achievements and a leaderboard of stars, both shown as web pages.
class SocialGameServiceGooglePlay : public SocialGameServiceImpl {
public:
    SocialGameServiceGooglePlay();
    bool isLoggedIn() const override;
    /// Does not sign in by itself, because there is no device account as on a phone.
    void Init(Callback onComplete) override { onComplete(true); }
    void CheckAuth(Callback onComplete) override { onComplete(accounts.IsLoggedIn()); }
    void LogIn(Callback onComplete) override;
    void LogOut(Callback onComplete) override;
    void GetMyInfo(Callback onComplete) override;
    void SetScore(LeaderboardType type, int score, Callback onComplete) override;
    void ShowLeaderboard(Callback onComplete) override { Show("leaderboard", onComplete); }
    void UpdateAchievement(const std::string& id, float previous, float current, float total, Callback onComplete) override;
    void ShowAchievements(Callback onComplete) override { Show("achievements", onComplete); }

private:
    static constexpr const char* LEADER_BOARD_STAR_TOTAL_NUM = "pimlo-stars-total1";
    void Show(const char* page, const Callback& onComplete) const;
    const LocalAccounts accounts{"games"};
};

}  // namespace pimlo
