#include "modes/StageRunTest.h"
#include <random>
#include "modes/car/CarActor.h"
#include "net/records/runs/DGameResult.h"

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

/// Whoever dreams now and then falls, and goes on: nobody stands at a wall for ever.
TEST_P(Stages, DreamersNeverStandStill) {
    std::mt19937 chance(10);  // misses the second sign of a bend after the first one of the bend before
    int dream = 0, stood = 0;
    engine::Vec3 last{0};
    const auto stands = [&] {
        if (dream-- <= 0) player.Play();
        if (dream <= 0 && chance() % 160 == 0) dream = 20 + int(chance() % 100);
        const engine::Vec3 at = Mode() && Mode()->ctlCar && !Game::isPaused ? Mode()->ctlCar->Position() : last + 1.f;
        stood = glm::distance(at, last) < 0.3f ? stood + 1 : 0;
        if (stood == 0) last = at;
        return stood > 10 * 60;
    };
    G::stageId = GetParam();
    EXPECT_TRUE(Run("GameAdventure", false, stands)) << "at " << last.x << " " << last.z;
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
