#include "modes/StageRunTest.h"
#include "modes/car/CarActor.h"
#include "net/records/DGameResult.h"

namespace pimlo {

struct Stages : StageRunTest, testing::WithParamInterface<int> {};

TEST_P(Stages, IsClearedByAnAttentivePlayer) {
    ASSERT_TRUE(Run(GetParam(), true));
    EXPECT_TRUE(Mode()->isClear) << Game::result->time << " s, " << Game::result->coin << " coins, at " << Mode()->ctlCar->Position().x
                                 << " " << Mode()->ctlCar->Position().y << " " << Mode()->ctlCar->Position().z;
    EXPECT_EQ(allocations, 0u);
    std::printf("stage %d: %.1f s, %d coins, %d hearts\n", GetParam(), double(Game::result->time), Game::result->coin,
                Game::result->remainHeartNum);
}
INSTANTIATE_TEST_SUITE_P(Shipped, Stages, testing::Range(1, 10));

TEST_P(Stages, WithoutATapNobodyArrives) {
    EXPECT_TRUE(Run(GetParam(), false));
    EXPECT_FALSE(Mode()->isClear);
}

/// Each stage is about something, and who has not learned that does not arrive.
TEST_F(StageRunTest, EveryStageAsksForItsIdea) {
    using Skill = AutoPlayer::Skill;
    const std::pair<int, Skill> ideas[]{{1, Skill::turn}, {2, Skill::jump},  {3, Skill::secondJump}, {4, Skill::jump},
                                        {5, Skill::stop}, {6, Skill::stomp}, {7, Skill::fly},        {8, Skill::rocket}};
    for (const auto& [stage, idea] : ideas) {
        player = {};
        player.missing = idea;
        Run(stage, true);
        EXPECT_FALSE(Mode()->isClear) << "stage " << stage;
        world.Clear();
    }
}

}  // namespace pimlo
