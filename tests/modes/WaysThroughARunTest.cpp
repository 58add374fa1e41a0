#include "../ingame_ui/QuickServer.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/pause/PanelGamePauseBase.h"
#include "ingame_ui/revive/PanelGameRollbackBuyConfirm.h"
#include "modes/StageRunTest.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/ReviveParam.h"
#include "net/records/DMoney.h"
#include "net/records/DPrice.h"

namespace pimlo {

/// What players do in the middle of a run, and what happens to them.
struct Way {
    struct Step {
        float at;  // seconds after the loading screen
        void (*act)();
    };
    const char* name;
    std::vector<Step> steps;
    bool clears;
};
void PrintTo(const Way& way, std::ostream* out) { *out << way.name; }

static GameModeBase& Run() { return *world.FindComponent<GameModeBase>(); }
static CarActor& Car() { return *Run().ctlCar; }
static void Pause() { Run().ctlBaseUI->OnClickPause(); }
static void GoOn() {
    auto* panel = world.FindComponent<PanelGamePauseBase>();
    ASSERT_TRUE(panel);
    panel->OnClick_Close();
}
static void Leave() {
    world.FindComponent<PanelGamePauseBase>()->OnClick_Exit();
    auto* confirm = world.FindComponent<PanelGameExitConfirm>();
    ASSERT_TRUE(confirm);
    confirm->OnClickYes();
}
static void LeaveByHud() { Run().ctlBaseUI->OnClickExit(); }
template <int seconds = 10>
static void GoAway() {
    world.SetPaused(true);
    for (int i = 0; i < seconds; ++i) world.Frame(1);
    world.SetPaused(false);
}
template <TYPE_GAMEOVER cause>
static void Die() {
    Car().ProcDead(cause);
}
static void LoseEnergy() { Car().ctlParam->energy->Reset(1); }
static void SlowDeath() { Car().ProcTimedDead(TYPE_GAMEOVER::instanceDeath, 1); }
/// The last death is not the end where revives are sold.
static void LastFall() {
    static std::string asked;
    GSApi::impl = std::make_unique<QuickServer>(true, asked);
    G::MONEY = std::make_shared<DMoney>();
    G::PRICE = std::make_shared<DPriceTable>();
    G::PRICE->retryRevive.type = TYPE_MONEY::coin;
    Car().ctlParam->revive->buyableCount = 3;
    LoseEnergy();
    Die<TYPE_GAMEOVER::falling>();
}
static void BuyBack() { world.FindComponent<PanelGameRollbackBuyConfirm>()->OnClick_Play(); }
static void GiveUp() { world.FindComponent<PanelGameRollbackBuyConfirm>()->OnClick_Close(); }
static void DieOfAll() {
    Die<TYPE_GAMEOVER::falling>();
    Die<TYPE_GAMEOVER::hitWall>();
    Die<TYPE_GAMEOVER::exit>();
}

struct RunToTheStart : StageRunTest {
    ~RunToTheStart() override {
        GSApi::impl = std::make_unique<GSApiOvix>();
        G::MONEY.reset();
        G::PRICE.reset();
    }
    /// Until the loading screen has gone.
    void Load() {
        G::stageId = 1;
        world.LoadScene("GameAdventure");
        while (!Mode() || !Mode()->isStageLoaded || Mode()->ctlStageLoading) world.Frame(1 / 60.f);
    }
};
struct WaysThroughARun : RunToTheStart, testing::WithParamInterface<Way> {};

struct EndCounter : engine::Object {
    void Hear(EGameEvent&) { ++count; }
    int count = 0;
};

constexpr float RACE = 2.5f;  // when it has begun for sure

/// None hangs, none ends twice.
TEST_P(WaysThroughARun, EndOnce) {
    const Way& way = GetParam();
    Load();
    EndCounter ends;
    for (auto type : {PimloEventType::INGAME_CLEAR, PimloEventType::INGAME_FAIL}) G::ED->AddEventListener(type, &ends, &EndCounter::Hear);

    const double start = world.time;
    std::size_t next = 0;
    double shown = 0;
    while (world.time < start + 120 && (!shown || world.time < shown + 4)) {
        if (next < way.steps.size() && world.time >= start + way.steps[next].at) way.steps[next++].act();
        player.Play();
        world.Frame(1 / 60.f);
        if (!shown && world.FindComponent<PanelGameResult>()) shown = world.time;
    }
    EXPECT_TRUE(shown) << "it hangs";
    EXPECT_EQ(ends.count, 1);
    EXPECT_EQ(Mode()->isClear, way.clears);
    EXPECT_EQ(next, way.steps.size());
}

using enum TYPE_GAMEOVER;
INSTANTIATE_TEST_SUITE_P(
    Table, WaysThroughARun,
    testing::Values(Way{"straight on", {}, true},  //
                    Way{"pause, go on", {{RACE, Pause}, {4, GoOn}}, true}, Way{"pause, leave", {{RACE, Pause}, {4, Leave}}, false},
                    Way{"pause, leave by the HUD", {{RACE, Pause}, {4, LeaveByHud}}, false},
                    Way{"pause twice at once", {{RACE, Pause}, {RACE, Pause}, {4, GoOn}}, true},
                    Way{"away in the countdown", {{0.8f, GoAway<>}}, true}, Way{"away while driving", {{4, GoAway<>}, {6, GoOn}}, true},
                    Way{"away in a pause", {{RACE, Pause}, {4, GoAway<>}, {6, GoOn}}, true},
                    Way{"away while it counts again", {{RACE, Pause}, {4, GoOn}, {4.8f, GoAway<>}, {7, GoOn}}, true},
                    Way{"fall, and back", {{4, Die<falling>}}, true}, Way{"wrong road, and back", {{4, Die<wrongRoad>}}, true},
                    Way{"wall, and back", {{4, Die<hitWall>}}, true}, Way{"death, and back", {{4, Die<instanceDeath>}}, true},
                    Way{"away while it comes back", {{4, Die<falling>}, {4.5f, GoAway<>}, {7, GoOn}}, true},
                    Way{"away while it comes back, and leave", {{4, Die<falling>}, {4.5f, GoAway<>}, {5, Leave}}, false},
                    Way{"last fall", {{4, LoseEnergy}, {4, Die<falling>}}, false},
                    Way{"last time on the wrong road", {{4, LoseEnergy}, {4, Die<wrongRoad>}}, false},
                    Way{"last wall", {{4, LoseEnergy}, {4, Die<hitWall>}}, false},
                    Way{"last death", {{4, LoseEnergy}, {4, Die<instanceDeath>}}, false},
                    Way{"no energy", {{4, LoseEnergy}, {4, Die<emptyEnergy>}}, false},
                    Way{"away while it dies", {{4, LoseEnergy}, {4, Die<falling>}, {4.5f, GoAway<>}}, false},
                    Way{"all at once", {{4, LoseEnergy}, {4, DieOfAll}}, false}, Way{"bought back", {{4, LastFall}, {7, BuyBack}}, true},
                    Way{"bought back, and a last death", {{4, LastFall}, {7, BuyBack}, {12, LastFall}, {14, GiveUp}}, false},
                    Way{"an offer that nobody answers", {{4, LastFall}}, false},
                    Way{"away during the offer", {{4, LastFall}, {5, GoAway<>}, {7, BuyBack}}, true},
                    Way{"a late death that a fall overtakes", {{4, SlowDeath}, {4.2f, Die<falling>}}, true},
                    Way{"a late death at the goal", {{RACE + 27.5f, SlowDeath}}, true}));

/// After five minutes the game begins anew at the title.
TEST_F(RunToTheStart, IsLostToWhoStaysAwayTooLong) {
    Load();
    GoAway<300>();
    for (int i = 0; i < 30; ++i) world.Frame(1 / 60.f);
    EXPECT_EQ(world.ActiveScene(), "GameAdventure");
    GoAway<301>();
    for (int i = 0; i < 30; ++i) world.Frame(1 / 60.f);
    EXPECT_EQ(world.ActiveScene(), "Title");
}

}  // namespace pimlo
