#include "modes/StageRunTest.h"
#include <cstdlib>
#include <thread>
#include "localserver/GameServer.h"
#include "modes/car/CarActor.h"
#include "net/records/DAdventureLobby.h"
#include "net/records/DGameResult.h"
#include "net/records/DMoney.h"
#include "net/records/DServerTime.h"
#include "net/records/DUserMe.h"

namespace pimlo {

struct Stages : StageRunTest, testing::WithParamInterface<int> {};

TEST_P(Stages, IsClearedByAnAttentivePlayer) {
    ASSERT_TRUE(Run(GetParam(), true));
    EXPECT_TRUE(Mode()->isClear) << Game::result->time << " s, " << Game::result->coin << " coins, at " << Mode()->ctlCar->Position().x
                                 << " " << Mode()->ctlCar->Position().y << " " << Mode()->ctlCar->Position().z;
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

/// From the title, as a new guest, through the first stage and on to the second.
TEST_F(StageRunTest, TheServerHearsOfARunAndOpensTheNextStage) {
    server::GameServer server({folder + "/players", BuildFolder() + "/content", 0, ""});
    setenv("PIMLO_SERVER", ("http://127.0.0.1:" + std::to_string(server.Start())).c_str(), 1);
    std::thread thread([&] { server.Run(); });
    G::API_HOST.clear();
    EXPECT_TRUE(Run("Title", true));
    EXPECT_EQ(G::stageId, 1);
    ASSERT_TRUE(G::ME);
    EXPECT_EQ(G::ME->lastUnlockStageID(), 2);
    EXPECT_GT(Game::result->star, 0);

    auto* result = world.FindComponent<PanelGameResult>();
    ASSERT_TRUE(result);
    result->GoOn();
    world.Frame(0.02f);
    EXPECT_TRUE(Run(nullptr, true));
    EXPECT_EQ(G::stageId, 2);
    EXPECT_EQ(G::ME->lastUnlockStageID(), 3);

    server.Stop();
    thread.join();
    unsetenv("PIMLO_SERVER");
    G::API_HOST.clear();
    G::LOBBY_ADV.reset();
    G::MONEY.reset();
    G::SERVER_TIME = std::make_shared<DServerTime>();
}

}  // namespace pimlo
