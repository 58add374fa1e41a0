/*
 * Disturbs runs with pauses, absences, deaths, purchases and exits at chosen moments and checks
 * that each still comes to its proper end. A Way is a script of steps, and the small static
 * functions are the actions and conditions it is made of; they reach the running game through the
 * world and globals. EndOnce loads the stage of a way through RunToTheStart, lets the scripted
 * player drive, and takes the steps in order between frames while it counts the end events. The
 * tables at the end pair each situation with its outcome for adventure, crazy, race and boss
 * tracks.
 */
#include "../ingame_ui/QuickServer.h"
#include "core/events/EventDispatcher.h"
#include "engine/platform/Input.h"
#include "hazards/bosses/BossControl.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/pause/PanelGamePauseBase.h"
#include "ingame_ui/revive/PanelGameRollbackBuyConfirm.h"
#include "modes/StageRunTest.h"
#include "modes/car/CarActor.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/ReviveParam.h"
#include "net/GSStatus.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPrice.h"
#include "world/track/TrackManager.h"

namespace pimlo {

/// Events in the course of a run, and whether it must be won in the end.
struct Way {
    // Steps are taken strictly in the listed order, so one whose condition has not come true holds
    // back those after it.
    struct Step {
        float at;  // seconds after the loading screen; with `when`, the earliest time
        // A plain function pointer can carry no captures, so actions look up the game themselves,
        // and their settings are template arguments, as in Die<falling>.
        void (*act)();
        bool (*when)() = nullptr;
    };
    const char* name;
    std::vector<Step> steps;
    bool clears;
    int stage = 2;  // the first one begins with a show
};
// GoogleTest finds this through the namespace of Way and prints the name of a failed way instead
// of the bytes of the struct.
void PrintTo(const Way& way, std::ostream* out) { *out << way.name; }

// Inside the fixtures the member functions named Run hide this one; there the mode is reached by
// Mode(). It needs a mode in the world, as the pointer is not checked.
static GameModeBase& Run() { return *world.FindComponent<GameModeBase>(); }
static CarActor& Car() { return *Run().ctlCar; }
static void Pause() { Run().ctlBaseUI->OnClickPause(); }
static void GoOn() {
    auto* panel = world.FindComponent<PanelGamePauseBase>();
    ASSERT_TRUE(panel);
    panel->OnClick_Close();
}
static void Leave() {
    auto* panel = world.FindComponent<PanelGamePauseBase>();
    ASSERT_TRUE(panel);
    panel->OnClick_Exit();
    auto* confirm = world.FindComponent<PanelGameExitConfirm>();
    ASSERT_TRUE(confirm);
    confirm->OnClickYes();
}
static void LeaveByHud() { Run().ctlBaseUI->OnClickExit(); }
// Lets time pass in frames of one second while the world is paused, 10 by default;
// IsLostToWhoStaysAwayTooLong uses 300 and 301 to test the limit.
template <int seconds = 10>
static void GoAway() {
    world.SetPaused(true);
    for (int i = 0; i < seconds; ++i) world.Frame(1);
    world.SetPaused(false);
}
/// After an absence the game checks its servers at once. Here the reply comes only when Answer() is called.
struct SlowLine : House {
    // Keeps the callback without calling it, so the check stays open until Answer(). The member is
    // static because steps have no SlowLine at hand.
    void CheckServiceStatusOnResume(std::function<void()> onComplete) override { answer = std::move(onComplete); }
    static inline std::function<void()> answer;
};
static void Answer() { SlowLine::answer(); }
static void GoAwayOnASlowLine() {
    Upstairs::impl = std::make_unique<SlowLine>();
    GoAway<>();
}
template <TYPE_GAMEOVER cause>
static void Die() {
    Car().ProcDead(cause);
}
// Deaths that otherwise lead back to the road end the run after this, unless a revive is free or
// for sale.
static void LoseEnergy() { Car().ctlParam->energy->Reset(1); }
static void GiveRevive() { Car().ctlParam->setting->reviveCountMax++; }
static void SlowDeath() { Car().ProcTimedDead(TYPE_GAMEOVER::instanceDeath, 1); }
/// The last death, but with revives for sale, so that it leads to an offer instead of the end.
static void LastFall() {
    // The server stays in GSApi::impl after this function returns, so the string it was given has
    // to live on, too.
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
static void Back() { engine::Input::Add(engine::Key::Back); }

// ---- conditions for a step
static bool Stands() { return Game::carPaused; }
static bool Flies() { return Car().ctlParam->teleport->active; }
static bool Jumps() { return Car().ctlParam->jump->Active(); }
static bool IsInTheGoal() { return Car().isReady && !Car().controlable; }
static bool HasEnded() { return Run().HasEnded(); }
// A flight alone or slowed time alone is not enough; on the boss stage both together mark the last
// blow.
static bool StrikesLast() { return Flies() && Game::timeScale < 0.9f; }
static BossControl* Boss() { return Run().mgrTrack->Boss(); }
static bool BossFalls() { return Boss()->IsDead(); }
/// Takes all of the boss's health, as missiles can.
static void ShootBoss() { Boss()->Owner().GetBelow<Obstacle>()->ProcHit(Car(), Boss()->Health()); }

static void DieOfAll() {
    Die<TYPE_GAMEOVER::falling>();
    Die<TYPE_GAMEOVER::hitWall>();
    Die<TYPE_GAMEOVER::exit>();
}

constexpr int CRAZY_TRACKS = 49'000, RACE_TRACKS = 50'000;

/// Loads runs up to the end of the loading screen.
struct RunToTheStart : StageRunTest {
    RunToTheStart() { GSStatus::impl = std::make_unique<GSStatusImpl>(); }  // an earlier test may have left it an address
    // Runs before ~StageRunTest(). LastFall may have put its own server, money and prices into
    // these globals, and the next test must not find them.
    ~RunToTheStart() override {
        GSStatus::impl = std::make_unique<GSStatusOvix>();
        GSApi::impl = std::make_unique<GSApiOvix>();
        G::MONEY.reset();
        G::PRICE.reset();
    }
    /// Loads a stage and waits until the loading screen has closed.
    void Load(int stage = 2) {
        G::stageId = stage;
        // Races are tested first because their numbers are also above CRAZY_TRACKS: 50001 is a
        // race, 49011 a crazy track, 10 a boss stage and 2 a plain one.
        world.LoadScene(stage > RACE_TRACKS    ? "GameRace"
                        : stage > CRAZY_TRACKS ? "GameCrazy"
                        : stage % 10 == 0      ? "GameAdventureBoss"
                                               : "GameAdventure");
        while (!Mode() || !Mode()->isStageLoaded || Mode()->ctlStageLoading) {
            player.Play();  // some loading screens wait for a tap
            world.Frame(1 / 60.f);
        }
    }
};
struct WaysThroughARun : RunToTheStart, testing::WithParamInterface<Way> {};

struct EndCounter : engine::Object {
    void Hear(EGameEvent&) { ++count; }
    int count = 0;
};

constexpr float RACE = 2.5f;  // seconds after which the run has certainly begun

/// Each run must end, and only once.
TEST_P(WaysThroughARun, EndOnce) {
    const Way& way = GetParam();
    Load(way.stage);
    while (Boss() && !Boss()->IsEntered()) world.Frame(1 / 60.f);
    EndCounter ends;
    for (auto type : {PimloEventType::INGAME_CLEAR, PimloEventType::INGAME_FAIL}) G::ED->AddEventListener(type, &ends, &EndCounter::Hear);

    // The clock for the steps starts here, after loading and after a boss's entrance, so neither
    // uses up the times in the tables.
    const double start = world.time;
    std::size_t next = 0;
    double shown = 0;
    // A run has 120 s to show its result. Then it goes on for 4 s, so that a second end that comes
    // late is still counted.
    while (world.time < start + 120 && (!shown || world.time < shown + 4)) {
        const Way::Step* step = next < way.steps.size() ? &way.steps[next] : nullptr;
        // At most one step is taken before a frame. Steps with the same time follow in successive
        // frames: {4, LoseEnergy}, {4, Die<falling>} takes the energy in one frame and drops the
        // car in the next.
        if (step && world.time >= start + step->at && (!step->when || step->when())) {
            ++next;
            step->act();
        }
        player.Play();
        world.Frame(1 / 60.f);
        // The pause panel may be open only while the game is paused or over; a late answer or a
        // revive must not set the game going behind it.
        const bool isBehindThePause = !Game::isPaused && !HasEnded() && Mode()->ctlBaseUI->IsOpenedPausePanel();
        ASSERT_FALSE(isBehindThePause) << world.time - start;
        if (!shown && world.FindComponent<PanelResultBase>()) shown = world.time;
    }
    EXPECT_TRUE(shown) << "it hangs";
    EXPECT_EQ(ends.count, way.stage > RACE_TRACKS && !way.clears ? 2 : 1);  // a lost race sends both events
    EXPECT_EQ(Mode()->isClear, way.clears);
    // Steps left over mean that an awaited moment never came, for instance no flight on stage 7,
    // and that the way was not really tested.
    EXPECT_EQ(next, way.steps.size());
}

using enum TYPE_GAMEOVER;
// The times follow the phases of a run: 0.8 is in the countdown, 4 is on the road, 4.5 is half a
// second after a death at 4, while the car comes back, and 4.8 is in the new count after GoOn at
// 4. A last value picks a stage that has what the step waits for, such as a stop sign on 5 or a
// flight on 7; without it the way runs on stage 2.
INSTANTIATE_TEST_SUITE_P(
    Table, WaysThroughARun,
    testing::Values(
        Way{"straight on", {}, true},  //
        Way{"pause, go on", {{RACE, Pause}, {4, GoOn}}, true}, Way{"pause, leave", {{RACE, Pause}, {4, Leave}}, false},
        Way{"pause, leave by the HUD", {{RACE, Pause}, {4, LeaveByHud}}, false},
        Way{"pause twice at once", {{RACE, Pause}, {RACE, Pause}, {4, GoOn}}, true}, Way{"away in the countdown", {{0.8f, GoAway<>}}, true},
        Way{"away while driving", {{4, GoAway<>}, {6, GoOn}}, true},
        Way{"away in a pause", {{RACE, Pause}, {4, GoAway<>}, {6, GoOn}}, true},
        Way{"away while it counts again", {{RACE, Pause}, {4, GoOn}, {4.8f, GoAway<>}, {7, GoOn}}, true},
        Way{"fall, and back", {{4, Die<falling>}}, true}, Way{"wrong road, and back", {{4, Die<wrongRoad>}}, true},
        Way{"wall, and back", {{4, Die<hitWall>}}, true}, Way{"death, and back", {{4, Die<instanceDeath>}}, true},
        Way{"away while it comes back", {{4, Die<falling>}, {4.5f, GoAway<>}, {7, GoOn}}, true},
        Way{"away while it comes back, and leave", {{4, Die<falling>}, {4.5f, GoAway<>}, {5, Leave}}, false},
        Way{"fall, and leave at once", {{4, Die<falling>}, {4.1f, Die<TYPE_GAMEOVER::exit>}}, false},
        Way{"last fall", {{4, LoseEnergy}, {4, Die<falling>}}, false},
        Way{"last time on the wrong road", {{4, LoseEnergy}, {4, Die<wrongRoad>}}, false},
        Way{"last wall", {{4, LoseEnergy}, {4, Die<hitWall>}}, false}, Way{"last death", {{4, LoseEnergy}, {4, Die<instanceDeath>}}, false},
        Way{"no energy", {{4, LoseEnergy}, {4, Die<emptyEnergy>}}, false},
        Way{"a last fall that costs nothing", {{4, GiveRevive}, {4, LoseEnergy}, {4, Die<falling>}}, true},
        Way{"away after a free revive", {{4, GiveRevive}, {4, LoseEnergy}, {4, Die<falling>}, {4.5f, GoAway<>}, {6, GoOn}}, true},
        Way{"away while it dies", {{4, LoseEnergy}, {4, Die<falling>}, {4.5f, GoAway<>}}, false},
        Way{"all at once", {{4, LoseEnergy}, {4, DieOfAll}}, false}, Way{"bought back", {{4, LastFall}, {7, BuyBack}}, true},
        Way{"bought back, and a last death", {{4, LastFall}, {7, BuyBack}, {12, LastFall}, {14, GiveUp}}, false},
        Way{"an offer that nobody answers", {{4, LastFall}}, false},
        Way{"away during the offer", {{4, LastFall}, {5, GoAway<>}, {7, BuyBack}}, true},
        Way{"away, on by the back key, and a fall", {{4, GoAway<>}, {6, Back}, {12, Die<falling>}}, true},
        Way{"away while the pause closes, and a fall", {{RACE, Pause}, {4, GoOn}, {4.1f, GoAway<>}, {12, Die<falling>}}, true},
        Way{"away in the countdown, a late answer in the pause", {{0.8f, GoAwayOnASlowLine}, {5, Answer}, {9, GoOn}}, true},
        Way{"away in the countdown, a late answer after it", {{0.8f, GoAwayOnASlowLine}, {5, GoOn}, {5.8f, Answer}}, true},
        Way{"away in a pause, a late answer after it", {{RACE, Pause}, {4, GoAwayOnASlowLine}, {5, Back}, {5.8f, Answer}}, true},
        Way{"away while it comes back, the answer before it has",
            {{4, Die<falling>}, {4.3f, GoAwayOnASlowLine}, {4.6f, Answer}, {7, GoOn}},
            true},
        Way{"away while it comes back, a late answer in the pause",
            {{4, Die<falling>}, {4.5f, GoAwayOnASlowLine}, {6.5f, Answer}, {7, GoOn}},
            true},
        Way{"away while it comes back, a late answer after it",
            {{4, Die<falling>}, {4.5f, GoAwayOnASlowLine}, {7, GoOn}, {7.5f, Answer}},
            true},
        Way{"away in an offer, the answer before it is taken", {{4, LastFall}, {5, GoAwayOnASlowLine}, {6, Answer}, {7, BuyBack}}, true},
        Way{"away in an offer, a late answer after it", {{4, LastFall}, {5, GoAwayOnASlowLine}, {7, BuyBack}, {7.5f, Answer}}, true},
        Way{"a late death that a fall overtakes", {{4, SlowDeath}, {4.2f, Die<falling>}}, true},
        Way{"a late death at the goal", {{RACE, SlowDeath, IsInTheGoal}}, true},
        Way{"death in the goal, and back", {{RACE, Die<instanceDeath>, IsInTheGoal}}, true},
        Way{"pause in the goal", {{RACE, Pause, IsInTheGoal}, {RACE + 40, GoOn}}, true},
        Way{"pause, leave and away when it is over", {{RACE, Pause, HasEnded}, {RACE, LeaveByHud}, {RACE, GoAway<>}}, true},
        Way{"away when it has failed", {{4, LoseEnergy}, {4, Die<emptyEnergy>}, {4, GoAway<>, HasEnded}}, false},
        Way{"back key, twice", {{RACE, Back}, {5, Back}}, true},
        Way{"pause while it dies", {{4, LoseEnergy}, {4, Die<falling>}, {4.5f, Pause}, {5, Back}}, false},
        Way{"pause at a stop sign", {{RACE, Pause, Stands}, {25, GoOn}}, true, 5},
        Way{"away at a stop sign", {{RACE, GoAway<>, Stands}, {25, GoOn}}, true, 5},
        Way{"death at a stop sign", {{RACE, Die<instanceDeath>, Stands}}, true, 5},
        Way{"pause in a flight", {{RACE, Pause, Flies}, {25, GoOn}}, true, 7},
        Way{"death in a flight", {{RACE, Die<instanceDeath>, Flies}}, true, 7},
        Way{"away in a jump", {{RACE, GoAway<>, Jumps}, {25, GoOn}}, true, 2},
        Way{"death in a jump", {{RACE, Die<hitWall>, Jumps}}, true, 2}));

/// Cases that must also hold in the other modes in which the player drives.
template <int track>
static auto Elsewhere() {
    // The times are fixed while the track varies, so they have to suit each track given below: the
    // first crazy track, the first race and the boss stage 10.
    return testing::Values(
        Way{"straight on", {}, true, track}, Way{"pause, go on", {{RACE, Pause}, {4, GoOn}}, true, track},
        Way{"pause, leave", {{RACE, Pause}, {4, Leave}}, false, track},
        Way{"pause, leave by the HUD", {{RACE, Pause}, {4, LeaveByHud}}, false, track},
        Way{"away in the countdown", {{0.8f, GoAway<>}}, true, track}, Way{"away while driving", {{4, GoAway<>}, {6, GoOn}}, true, track},
        Way{"fall, and back", {{4, Die<falling>}}, true, track}, Way{"wrong road, and back", {{4, Die<wrongRoad>}}, true, track},
        Way{"wall, and back", {{4, Die<hitWall>}}, true, track}, Way{"death, and back", {{4, Die<instanceDeath>}}, true, track},
        Way{"away while it comes back, and leave", {{4, Die<falling>}, {4.5f, GoAway<>}, {5, Leave}}, false, track},
        Way{"last fall", {{4, LoseEnergy}, {4, Die<falling>}}, false, track},
        Way{"no energy", {{4, LoseEnergy}, {4, Die<emptyEnergy>}}, false, track},
        Way{"away when it is over", {{RACE, GoAway<>, HasEnded}}, true, track});
}
template <int track>
static auto InTheGoal() {
    // The order counts more than the 62.5 s: GoOn waits for Pause, and Pause for the goal. Should
    // the goal be reached later than that, GoOn follows in the next frame.
    return testing::Values(Way{"death in the goal, and back", {{RACE, Die<instanceDeath>, IsInTheGoal}}, true, track},
                           Way{"pause in the goal", {{RACE, Pause, IsInTheGoal}, {RACE + 60, GoOn}}, true, track});
}
INSTANTIATE_TEST_SUITE_P(Crazy, WaysThroughARun, Elsewhere<CRAZY_TRACKS + 1>());
INSTANTIATE_TEST_SUITE_P(Race, WaysThroughARun, Elsewhere<RACE_TRACKS + 1>());
INSTANTIATE_TEST_SUITE_P(EatenRoad, WaysThroughARun, testing::Values(Way{"fall, and back", {{6, Die<falling>}}, true, CRAZY_TRACKS + 11}));
INSTANTIATE_TEST_SUITE_P(CrazyGoal, WaysThroughARun, InTheGoal<CRAZY_TRACKS + 1>());
INSTANTIATE_TEST_SUITE_P(RaceGoal, WaysThroughARun, InTheGoal<RACE_TRACKS + 1>());
// One second is within the show of stage 1. No GoOn follows, so the run must be won without one:
// neither an absence nor a pause may hold it up for good here.
INSTANTIATE_TEST_SUITE_P(FirstShow, WaysThroughARun,
                         testing::Values(Way{"away in the show", {{1, GoAway<>}}, true, 1}, Way{"pause in the show", {{1, Pause}}, true, 1},
                                         Way{"back key in the show", {{1, Back}}, true, 1}));
INSTANTIATE_TEST_SUITE_P(Boss, WaysThroughARun, Elsewhere<10>());
// Leave comes one frame after Pause. In the last way the car falls one frame before the boss loses
// all his health, and the run still has to count as won.
INSTANTIATE_TEST_SUITE_P(LastBlow, WaysThroughARun,
                         testing::Values(Way{"away in the last blow", {{RACE, GoAway<>, StrikesLast}}, true, 10},
                                         Way{"pause in the last blow", {{RACE, Pause, StrikesLast}, {RACE + 60, GoOn}}, true, 10},
                                         Way{"leave in the last blow", {{RACE, Pause, StrikesLast}, {RACE, Leave}}, false, 10},
                                         Way{"death in the last blow", {{RACE, Die<instanceDeath>, StrikesLast}}, true, 10},
                                         Way{"away while he falls", {{RACE, GoAway<>, BossFalls}}, true, 10},
                                         Way{"back key while he falls", {{RACE, Back, BossFalls}}, true, 10},
                                         Way{"both fall at once", {{4, Die<falling>}, {4, ShootBoss}}, true, 10}));

/// The boss's entrance goes on after an absence, and no pause panel opens.
TEST_F(RunToTheStart, BossesEnterWhileThePlayerIsAway) {
    Load(10);
    // Unlike EndOnce, Load() doesn't wait for the entrance, so this makes sure that the absence
    // falls into it.
    ASSERT_FALSE(Boss()->IsEntered());
    GoAway<>();
    for (int i = 0; i < 600 && !Mode()->isStarted; ++i) world.Frame(1 / 60.f);
    EXPECT_TRUE(Mode()->isStarted && !Mode()->ctlBaseUI->IsOpenedPausePanel());
}

/// After more than five minutes away, the game starts again at the title.
TEST_F(RunToTheStart, IsLostToWhoStaysAwayTooLong) {
    Load();
    // Five minutes to the second must still keep the run; one second more must not.
    GoAway<300>();
    // A change of scene may take some frames after the return, so half a second passes before the
    // look at the active scene.
    for (int i = 0; i < 30; ++i) world.Frame(1 / 60.f);
    EXPECT_EQ(world.ActiveScene(), "GameAdventure");
    GoAway<301>();
    for (int i = 0; i < 30; ++i) world.Frame(1 / 60.f);
    EXPECT_EQ(world.ActiveScene(), "Title");
}

}  // namespace pimlo
