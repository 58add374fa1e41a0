#include "../ui/GameDesk.h"
#include "startup/services/AdServiceSdk.h"

namespace pimlo {

/// The first ad is loaded on request, and the next one right after it was shown.
TEST_F(GameDesk, FilmsRewardWhoeverWatchesThemToTheEnd) {
    AdServiceSdk films;
    std::string told;
    auto tell = [&](AdServiceImpl::AdResultType result) { told += std::to_string(int(result)); };
    EXPECT_TRUE(films.IsFailedRequest());
    films.WatchAd(tell);
    EXPECT_TRUE(PopupControl::IsAdLoadingOpened());
    Frames(60);
    EXPECT_FALSE(films.IsFailedRequest());
    EXPECT_FALSE(films.Available());
    EXPECT_EQ(told, "");
    Frames(120);
    EXPECT_EQ(told, "2");
    EXPECT_TRUE(films.Available());
    EXPECT_FALSE(PopupControl::IsAdLoadingOpened());

    films.WatchAd(tell);
    Frames(60);
    films.StartPrecaching();  // as a change of scene does, after which nobody waits for the ad
    EXPECT_TRUE(films.Available());
    Frames(180);
    EXPECT_EQ(told, "2");
}

}  // namespace pimlo
