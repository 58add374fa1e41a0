#include "../ui/GameDesk.h"
#include "startup/services/AdServiceSdk.h"

namespace pimlo {

/// One is loaded when it is asked for, and the next is in stock at once.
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
    films.StartPrecaching();  // another scene: whoever waited has gone
    EXPECT_TRUE(films.Available());
    Frames(180);
    EXPECT_EQ(told, "2");
}

}  // namespace pimlo
