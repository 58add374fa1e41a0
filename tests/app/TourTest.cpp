#include "PlayedGame.h"
#include "app/autoplay/Tour.h"
#include "engine/scene/World.h"

namespace pimlo {

using testing::Contains;
using testing::Each;
using testing::HasSubstr;

/// A player who has just unlocked the races, so that most lists are still empty.
struct TourTest : PlayedGame {
    TourTest() : PlayedGame("15") {}
};

TEST_F(TourTest, WhatIsInSightCanBePressedAndRead) {
    const Tour::Seen seen = Tour::Go("");
    EXPECT_THAT(seen.screens, Contains("PanelRaceRank"));
    EXPECT_THAT(seen.flaws, Each(HasSubstr("/Ranks/Slides/")));  // accepted: this board slides in and out
}

TEST_F(TourTest, VisitsBeginAtHome) {
    engine::world.LoadScene("Splash");
    ASSERT_TRUE(visitor.EnterLobby());
    EXPECT_EQ(Visitor::Screen(), "Lobby_Home");
}

}  // namespace pimlo
