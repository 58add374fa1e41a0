#include "PlayedGame.h"
#include "app/autoplay/Tour.h"

namespace pimlo {

using testing::Contains;
using testing::Each;
using testing::HasSubstr;

/// Somebody to whom the races have just opened: most lists are empty still.
struct TourTest : PlayedGame {
    TourTest() : PlayedGame("15") {}
};

TEST_F(TourTest, WhatIsInSightCanBePressedAndRead) {
    const Tour::Seen seen = Tour::Go("");
    EXPECT_THAT(seen.screens, Contains("PanelRaceRank"));
    EXPECT_THAT(seen.flaws, Each(HasSubstr("/Ranks/Slides/")));  // a board that one pulls out, and puts away again
}

}  // namespace pimlo
