#include <set>
#include "core/events/EventCreator.h"
#include "engine/draw/Camera.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/bosses/PumpkinInBoss.h"
#include "hazards/signs/SignAttack.h"
#include "modes/StageRunTest.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "net/records/runs/DGameResult.h"
#include "ui/PopupControl.h"
#include "world/track/TrackManager.h"

namespace pimlo {

/// Plays the stages with a boss, by default the first one.
struct BossTest : StageRunTest {
    BossTest() { G::stageId = 10; }
    ~BossTest() override { G::stageId = 1; }
    static BossControl* Boss() { return Mode() && Mode()->mgrTrack ? Mode()->mgrTrack->Boss() : nullptr; }
    /// Hits the boss like a missile, which doesn't announce the last blow as the player's own attack does.
    static void Shoot() {
        if (Boss() && Mode()->isStarted && Mode()->mgrLap->time > 2 && Boss()->Health() > 0)
            Boss()->Owner().GetBelow<Obstacle>()->ProcHit(*Mode()->ctlCar, 3);
    }
};

TEST_F(BossTest, FallsToAnAttentivePlayer) {
    G::ME->finalClearedStageId = 9;
    bool hasSeenStone = false;
    watch = [&] { hasSeenStone |= world.FindComponent<PumpkinInBoss>() && Mode()->HasEnded(); };
    ASSERT_TRUE(Run("GameAdventureBoss", true));
    EXPECT_TRUE(Mode()->isClear) << Game::result->time << " s";
    EXPECT_TRUE(hasSeenStone);
    EXPECT_GT(Game::result->time, 10);
    EXPECT_EQ(Game::timeScale, 1);
}

TEST_F(BossTest, FallsToMissilesAsWell) {
    watch = [] { Shoot(); };
    ASSERT_TRUE(Run("GameAdventureBoss", true));
    EXPECT_TRUE(Mode()->isClear);
    EXPECT_EQ(Game::result->time, 2);
}

/// A row of good turns earns rockets, and they destroy the king's towers.
TEST_F(BossTest, TheKingLosesHisTowers) {
    G::stageId = 20;
    bool towerFell = false;
    watch = [&] {
        towerFell |= Boss() && Mode()->isStarted && !Boss()->IsDead() && !Boss()->Owner().Child("Body/Castle/Tower1")->IsActive();
    };
    ASSERT_TRUE(Run("GameAdventureBoss", true));
    EXPECT_TRUE(Mode()->isClear);
    EXPECT_TRUE(towerFell);
    EXPECT_LT(Game::result->time, 45);  // six single blows, one per lap, would take longer
}

/// A car that jumps on the boss's head and is thrown back stays in the picture, and below the displays, also if the game pauses meanwhile.
TEST_F(BossTest, CanBeAttackedInFullView) {
    for (const int stage : {10, 20, 30}) {
        float lowest = 1, highest = 0;  // of the driver's head, as parts of the picture's height
        int flown = 0, rest = 0;        // frames
        watch = [&] {
            if (rest > 0 && --rest == 0) Game::isPaused = false;
            if (!Boss() || !Mode()->isStarted || Boss()->IsDead() || !Mode()->ctlCar->ctlParam->teleport->active) return;
            if (++flown == 80) rest = 60, Game::isPaused = true;  // on its way back
            const float head = engine::Camera::Main()->WorldToViewport(Mode()->ctlCar->Position() + engine::up3).y;
            lowest = std::min(lowest, head);
            highest = std::max(highest, head);
        };
        EXPECT_TRUE(RunTrack(stage));
        EXPECT_GT(lowest, 0.05f) << stage;
        EXPECT_LT(highest, 0.88f) << stage;
    }
}

/// The arms must be visible before they can hurt, and the boss gets a coat in the course of the fight.
TEST_F(BossTest, TheOctopusWarnsAndGetsWarm) {
    G::stageId = 30;
    std::set<engine::Id> warned;
    bool isWarm = false;
    watch = [&] {
        for (const Obstacle* arm : world.FindComponents<Obstacle>()) {
            if (arm->tid != 901) continue;
            if (!arm->IsColliderEnabled()) warned.insert(arm->id);
            EXPECT_TRUE(warned.contains(arm->id));
        }
        isWarm |= Boss() && Boss()->Owner().Child("Body/He/Figure/Coat")->IsActive();
    };
    ASSERT_TRUE(Run("GameAdventureBoss", true));
    EXPECT_TRUE(Mode()->isClear);
    EXPECT_TRUE(isWarm);
    EXPECT_FALSE(warned.empty());
}

/// If the car dies during the last blow, the game goes on at normal speed, and so does the clock.
TEST_F(BossTest, ALastBlowCanFail) {
    int deaths = 0, slowFrames = 0;
    float timeOfDeath = 0;
    watch = [&] {
        CarActor* car = Boss() && Mode()->isStarted ? Mode()->ctlCar.Get() : nullptr;
        if (!car || Boss()->IsDead()) return;
        const bool isFlying = car->ctlParam->teleport->active;
        if (deaths == 0 && isFlying && Boss()->Health() == 1 && Game::timeScale < 0.8f) {
            ++deaths;
            timeOfDeath = Mode()->mgrLap->time;
            car->ctlParam->energy->Reset(6);
            car->ProcDead(TYPE_GAMEOVER::instanceDeath);
        }
        if (deaths == 0 || isFlying || car->isDead) return;
        slowFrames += Game::timeScale < 1;
        for (const SignAttack2* sign : world.FindComponents<SignAttack2>()) EXPECT_EQ(sign->touchCount, 0);
    };
    ASSERT_TRUE(Run("GameAdventureBoss", true));
    EXPECT_EQ(deaths, 1);
    EXPECT_TRUE(Mode()->isClear);
    EXPECT_LT(slowFrames, 10);
    EXPECT_GT(Game::result->time, timeOfDeath + 5);
}

/// What the boss has thrown can hurt two seconds after it has landed. A pause must not use up this time.
TEST_F(BossTest, WarnsForTwoSeconds) {
    Obstacle* landed = nullptr;
    const auto find = [&] {
        for (Obstacle* minion : world.FindComponents<Obstacle>())
            if (minion->warns && !minion->IsColliderEnabled()) landed = minion;
        return landed != nullptr;
    };
    ASSERT_FALSE(Run("GameAdventureBoss", true, [&] { return Mode() && Mode()->isStarted && find(); }));
    const auto pass = [](int frames) {
        while (frames-- > 0) world.Frame(1 / 60.f);
    };
    pass(90);
    Game::isPaused = true;
    pass(300);
    Game::isPaused = false;
    pass(25);
    EXPECT_FALSE(landed->IsColliderEnabled());
    pass(10);
    EXPECT_TRUE(landed->IsColliderEnabled());
}

/// A player without energy has lost even if the boss falls. The result must not wait for the boss's show.
TEST_F(BossTest, OutlivesWhoIsSpent) {
    watch = [] {
        if (Boss() && Mode()->isStarted && Mode()->mgrLap->time > 2) Mode()->ctlCar->ctlParam->energy->Reset(0);
        Shoot();
    };
    ASSERT_TRUE(Run("GameAdventureBoss", true));
    EXPECT_FALSE(Mode()->isClear);
    for (int frame = 0; frame < 60; ++frame) world.Frame(1 / 60.f);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
}

TEST_F(BossTest, LetsGoWhoLeavesDuringTheLastBlow) {
    watch = [] {
        if (Boss() && !Mode()->HasEnded() && Game::timeScale < 0.8f) G::DispatchEvent(EventCreator::ClickExitInGame());
    };
    ASSERT_TRUE(Run("GameAdventureBoss", true));
    EXPECT_FALSE(Mode()->isClear);
    EXPECT_EQ(Game::timeScale, 1);
}

}  // namespace pimlo
