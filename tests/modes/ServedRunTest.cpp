/*
 * Plays runs from their beginning to the result against a server that can be ordered to misbehave,
 * and checks what the player gets: stars, open stages, offers to retry, and a way on after each
 * failure. Order attaches a fault to a server command before the run. During the run the watch
 * callback plays the person in front of the screen, closing messages or leaving the stage. A
 * condition passed to Run ends it early, once the awaited state is reached.
 */
#include "modes/ServedRunTest.h"
#include "engine/files/Preferences.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/Label.h"
#include "modes/car/CarActor.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DGameResult.h"
#include "results/PanelGameClearShow.h"
#include "results/RetryButton.h"
#include "results/adventure/PanelGameClearAdv.h"
#include "ui/notices/CommonErrorPanel.h"
#include "ui/notices/CommonNotificationGame.h"

namespace pimlo {

/// A player with all stages open.
struct OpenRunTest : ServedRunTest {
    OpenRunTest() : ServedRunTest("middle") {}
};
struct Habits : OpenRunTest, testing::WithParamInterface<int> {};

/// The more careful the scripted player, the more points and stars it must earn. The careful one also has to complete the mission.
TEST_P(Habits, EarnTheirStars) {
    using Habit = AutoPlayer::Habit;
    // The first score is compared with 1048576, and each later one must be strictly lower than the
    // one before. The expected stars fall along with it: 3 for careful, 2 for middling, 1 for
    // reckless.
    int before = 1 << 20, stars = 3;
    for (const Habit habit : {Habit::careful, Habit::middling, Habit::reckless}) {
        SCOPED_TRACE(engine::EnumName(habit));
        // The reset comes first, since it would also wipe out the habit.
        player = {};
        player.habit = habit;
        ShortRoad::wantedStage = GetParam();
        ASSERT_TRUE(Run("ShortRoad", true));
        EXPECT_TRUE(Mode()->isClear);
        // The scripted player never starts a fever by itself.
        const bool canDoAll = habit == Habit::careful && G::LOBBY_ADV->stage->mission->type != TYPE_ADVENTURE_MISSION::feverUse;
        // Reads as "if it can do all, the mission is done". The two other habits, and stages whose
        // mission is to use a fever, pass whatever the mission says.
        EXPECT_TRUE(!canDoAll || Game::result->mission == "1") << Game::result->coin << " coins, " << Game::result->time << " s";
        EXPECT_LT(Game::result->score(), before);
        EXPECT_EQ(Game::result->star, stars--) << Game::result->score();
        before = Game::result->score();
        world.Clear();
    }
}
INSTANTIATE_TEST_SUITE_P(Farm, Habits, testing::Range(1, 10));
INSTANTIATE_TEST_SUITE_P(Desert, Habits, testing::Range(11, 20));
INSTANTIATE_TEST_SUITE_P(Harbour, Habits, testing::Range(21, 30));
// The ranges above stop at 9, 19 and 29, so no stage is played twice.
INSTANTIATE_TEST_SUITE_P(Bosses, Habits, testing::Values(10, 20, 30));

// Follows one player through three runs. Clearing stage 1 opens stage 2, the button for the next
// stage leads there, and clearing it opens stage 3. A retry then has to stay at stage 2 although
// stage 3 is open.
TEST_F(ServedRunTest, OpensTheNextStageOrTheSameAgain) {
    EXPECT_TRUE(Run("ShortRoad", true));
    EXPECT_EQ(G::stageId, 1);
    ASSERT_TRUE(G::ME);
    EXPECT_EQ(G::ME->lastUnlockStageID(), 2);
    EXPECT_GT(Game::result->star, 0);
    const int bonus = Game::result->finalScore->bonusScore;
    EXPECT_GT(bonus, 0);
    auto* banner = world.FindComponent<PanelGameClearShow>();
    ASSERT_TRUE(banner);
    EXPECT_EQ(banner->Owner().Child("Shout/Bonus")->Get<engine::Label>()->Text(), engine::Format("+{0:N0}", bonus));

    auto* result = world.FindComponent<PanelGameClearAdv>();
    ASSERT_TRUE(result);
    result->OnClick_NextStage();
    world.Frame(0.02f);
    // Without a scene name the run goes on from where the button has led, so the button itself is
    // tested too.
    EXPECT_TRUE(Run(nullptr, true));
    EXPECT_EQ(G::stageId, 2);
    EXPECT_EQ(G::ME->lastUnlockStageID(), 3);
    EXPECT_EQ(Game::result->mission, "1") << "in time: " << Game::result->time;

    // The panel is looked up anew, because the pointer from above belongs to the first run.
    world.FindComponent<PanelGameClearAdv>()->Owner().GetBelow<RetryButton>(true)->Retry();
    world.Frame(0.02f);
    EXPECT_TRUE(Run(nullptr, true));
    EXPECT_EQ(G::stageId, 2);
    EXPECT_EQ(allocations, 0u);  // counted from two seconds after the start of each run
}

/// After a lost stage the game offers a retry at once, but not after a boss.
TEST_F(OpenRunTest, OffersAnotherTryAfterAnythingButABoss) {
    for (const auto& [stage, popup] : {std::pair(12, TYPE_POPUP::gameRetry), {20, TYPE_POPUP::gameFailStage}}) {
        ShortRoad::wantedStage = stage;
        ASSERT_TRUE(Run("ShortRoad", false));
        // Gives the popup two seconds of game time to appear.
        for (int i = 0; i < 120; i++) world.Frame(1 / 60.f);
        EXPECT_EQ(PopupControl::GetTopPopup()->popupType, popup) << stage;
        world.Clear();
    }
}

/// Whatever fails before a run, and whether the player closes the message or leaves the app meanwhile, a run must begin.
TEST_F(ServedRunTest, NoBadBeginningIsTheEnd) {
    // Each row names a server command and the faults to try on it, separated by commas. The 14
    // faults are each played twice, with and without looking away, which makes 28 beginnings.
    struct {
        const char *command, *faults;
    } const cases[]{
        {"check.php", "endless,failing"},
        {"init.php", "newerCar,foreign,endless,refused,wrongValue"},
        {"stage_init", "refused,wrongValue,broken"},
        {"cdn/maps", "foreign,flooding,endless,missing"},
    };
    for (const auto& [command, faults] : cases) {
        for (std::string_view fault : engine::Split(faults, ",")) {
            for (const bool looksAway : {false, true}) {
                SCOPED_TRACE(std::string(command) + " " + std::string(fault) + (looksAway ? ", looks away" : ""));
                if (std::string_view(command) == "cdn/maps") Order("newerMap", "stage_init");
                // The pieces from Split are views without a terminating zero, hence the copy. The
                // temporary string lives until the call has returned.
                Order(std::string(fault).c_str(), command);
                engine::Ref<CommonErrorPanel> read;
                watch = [&] {
                    CommonErrorPanel* panel = PopupControl::GetTopErrorPopup();
                    // The callback comes again while the same panel is still open; remembering the
                    // panel makes sure that it is answered once only.
                    if (!panel || read.Get() == panel) return;
                    read = panel;
                    // A panel that asks for confirmation is answered even by the player who looks
                    // away. For other panels that player only pauses and resumes the app, without
                    // pressing anything.
                    if (!looksAway || panel->isConfirmPopup) return panel->OnClick_OK();
                    world.SetPaused(true);
                    world.SetPaused(false);
                };
                G::API_HOST.clear();
                bool begins = false;
                // The assignment inside the condition both ends the run as soon as the stage is
                // loaded and records that this was the reason. If the run ends in another way, the
                // flag stays false.
                Run("ShortRoad", false, [&] { return begins = Mode() && Mode()->isStageLoaded; });
                EXPECT_TRUE(begins);
                world.Clear();
            }
        }
    }
}

// Builds a copy of the content folder out of links, leaving out "kiva7", and starts the game on it
// until an error shows. The full content is opened again before the message is closed, so that the
// game finds everything when it goes on.
TEST_F(ServedRunTest, WithoutTablesThePlayerHearsOfIt) {
    const std::string content = BuildFolder() + "/content", rest = folder + "/rest/";
    std::filesystem::create_directories(rest);
    for (const auto& one : std::filesystem::directory_iterator(content)) {
        const std::string name = one.path().filename();
        if (name != "kiva7") std::filesystem::create_symlink(one.path(), rest + name);
    }
    engine::Files::Open(folder, rest);
    Run("ShortRoad", false, [] { return PopupControl::GetTopErrorPopup(); });
    ASSERT_TRUE(PopupControl::GetTopErrorPopup());
    engine::Files::Open(folder, content);
    PopupControl::GetTopErrorPopup()->OnClick_OK();
    bool begins = false;
    Run(nullptr, false, [&] { return begins = Mode() && Mode()->isStageLoaded; });
    EXPECT_TRUE(begins);
}

TEST_F(ServedRunTest, WhoCannotSaveIsToldOnce) {
    engine::Preferences::Open("settings");
    std::filesystem::create_directory(folder + "/settings.new");  // blocks the temporary file that is written first
    int told = 0;
    engine::Ref<CommonNotificationGame> last;
    watch = [&] {
        auto* notice = world.FindComponent<CommonNotificationGame>();
        // Counts different notices, not frames: one that stays open for many frames is told once.
        if (notice && last.Get() != notice) told++;
        if (notice) last = notice;
    };
    Run("ShortRoad", false, [] { return Mode() && Mode()->isStarted; });
    EXPECT_GT(told, 0);
    EXPECT_LT(told, 4);  // a change of scene closes the notice, and it is shown again
    // The obstacle is removed before the preferences are opened again, so that the blocked folder
    // does not outlast this test.
    std::filesystem::remove(folder + "/settings.new");
    engine::Preferences::Open();
}

/// How the server treats the report of a run, and what the player answers if asked whether to try again.
struct Report {
    const char* fault;
    bool clears, triesAgain;
    bool showsResult;  // otherwise a new run begins
};
// GoogleTest finds this function through the namespace of its argument and prints parameters with
// it, for example "dropped clear, yes".
void PrintTo(const Report& report, std::ostream* out) {
    *out << report.fault << (report.clears ? " clear, " : " fail, ") << (report.triesAgain ? "yes" : "no");
}

struct ReportTest : ServedRunTest, testing::WithParamInterface<Report> {};

// A run may end in two ways: the result is shown, or a new run begins. The callback answers the
// messages on the way there, and the last check demands that exactly one of the two has happened.
TEST_P(ReportTest, IsNoDeadEnd) {
    const Report& report = GetParam();
    Order(report.fault, report.clears ? "stage_clear" : "stage_fail");
    engine::Id first = 0;
    bool showsResult = false, beginsAnew = false;
    watch = [&] {
        GameModeBase* mode = Mode();
        if (!first && mode) first = mode->id;
        // A new run is recognised by a mode whose id differs from the first one seen. It counts
        // only once its stage is loaded; an id of 0 means that no mode has been seen yet.
        beginsAnew = first && mode && mode->id != first && mode->isStageLoaded;
        // The first stage can only be failed by leaving it.
        const bool leaves = !report.clears && mode && mode->isStarted && !mode->HasEnded() && mode->mgrLap->time > 2;
        if (leaves) mode->ctlCar->ProcDead(TYPE_GAMEOVER::exit);
        CommonErrorPanel* panel = PopupControl::GetTopErrorPopup();
        if (!panel) return;
        panel->isConfirmPopup ? report.triesAgain ? panel->OnClick_Yes() : panel->OnClick_No() : panel->OnClick_OK();
    };
    showsResult = Run("ShortRoad", report.clears, [&] { return beginsAnew; });
    EXPECT_EQ(showsResult, report.showsResult);
    EXPECT_NE(showsResult, beginsAnew);
}
// The answer decides only for a dropped report: trying again leads to the result, declining to a
// new run. When a report is refused, a cleared stage begins anew and a failed one still shows its
// result.
INSTANTIATE_TEST_SUITE_P(Table, ReportTest,
                         testing::Values(Report{"dropped", true, true, true}, Report{"dropped", true, false, false},
                                         Report{"refused", true, true, false}, Report{"dropped", false, true, true},
                                         Report{"dropped", false, false, false}, Report{"refused", false, true, true}));

}  // namespace pimlo
