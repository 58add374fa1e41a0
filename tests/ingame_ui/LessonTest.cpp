/*
 * Plays stages as a beginner to check the tutorials. Obey() is the obedient player: given to a run
 * as `watch`, or called before each frame, it answers an open tutorial with one short tap in the
 * middle of the screen. AutoPlayer drives the rest, with one skill taken away where a lesson is to
 * teach it. Stages run one after another in the same world, so each loop clears it before the
 * next. The last test starts no run and only reads the gates from the number of cleared stages.
 */
#include "data/storage/UserStorage.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "hazards/signs/SignTutorial.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "ingame_ui/tutorial/PanelTutorialInGameAction.h"
#include "ingame_ui/tutorial/TutorialFocus.h"
#include "modes/StageRunTest.h"
#include "modes/car/CarActor.h"
#include "net/records/runs/DGameResult.h"
#include "ui/lobby/TG.h"

namespace pimlo {

using engine::Input;
using engine::Screen;
using engine::Touch;

/// Plays as a new player, who gets the tutorials.
struct LessonTest : StageRunTest {
    LessonTest() { G::ME->finalClearedStageId = 0; }

    /// Taps only when a tutorial asks for it, `patience` frames later.
    void Obey() {
        // The release comes one call after the press, so that the game sees a whole tap spread
        // over two frames.
        if (isDown) Input::Add({0, Touch::Released, x, y});
        isDown = false;
        asked = InGameTutorialControl::IsOpen() ? asked + 1 : 0;
        // Equality allows one tap per opened tutorial: with a patience of 20 the 20th call in a
        // row presses, and later ones don't until the tutorial has closed and `asked` is 0 again.
        if (asked != patience) return;
        lessons++;
        isDown = true;
        Input::Add({0, Touch::Pressed, x, y});
    }
    int patience = 20;  // frames
    // `asked` counts successive calls with an open tutorial, `lessons` the taps given.
    int asked = 0, lessons = 0;
    float x = float(Screen::width) / 2, y = float(Screen::height) / 2;
    bool isDown = false;
};

TEST_F(LessonTest, TheFirstStagesAreClearedByDoingWhatTheGameTells) {
    watch = [&] { Obey(); };
    for (const int stage : {1, 2}) {
        ASSERT_TRUE(Run(stage, false));
        EXPECT_TRUE(Mode()->isClear) << "stage " << stage << ": " << lessons << " lessons, then at " << Mode()->ctlCar->Position().x << " "
                                     << Mode()->ctlCar->Position().z;
        EXPECT_EQ(Game::result->remainHeartNum, 3);
        world.Clear();
        // Otherwise the next stage could be judged by the result of this one.
        Game::result = nullptr;
    }
}

/// The game waits at a tutorial until the player taps, and the tap performs the action that was shown.
TEST_F(LessonTest, EveryLessonWaitsAndGoesOn) {
    using Skill = AutoPlayer::Skill;
    const std::pair<int, Skill> lessonsByStage[]{{1, Skill::turn},  {2, Skill::jump},  {3, Skill::secondJump}, {4, Skill::jump},
                                                 {5, Skill::stop},  {6, Skill::stomp}, {7, Skill::fly},        {8, Skill::rocket},
                                                 {11, Skill::jump}, {14, Skill::stop}};
    for (const auto& [stage, unknown] : lessonsByStage) {
        SCOPED_TRACE(stage);
        G::stageId = stage;
        // A fresh player has no gap left from the previous row.
        player = {};
        player.missing = unknown;
        Run("GameAdventure", true, [] { return InGameTutorialControl::IsOpen(); });
        ASSERT_TRUE(InGameTutorialControl::IsOpen());

        const engine::Vec3 at = Mode()->ctlCar->Position();
        // More than three seconds without a tap. The position is then compared exactly, so even
        // slow creeping fails.
        for (int i = 0; i < 200; ++i) world.Frame(1 / 60.f);
        EXPECT_EQ(Mode()->ctlCar->Position(), at);
        Mode()->ctlBaseUI->OnClickPause();
        EXPECT_FALSE(Mode()->ctlBaseUI->IsOpenedPausePanel());

        // The tap falls on the 20th round and ends on the 21st, which leaves about a second and a
        // half to carry out the action.
        for (int i = 0; i < 110; ++i) {
            Obey();
            world.Frame(1 / 60.f);
        }
        EXPECT_FALSE(Game::isPaused);
        EXPECT_FALSE(Mode()->ctlCar->isDead) << "it was no good advice";
        // After a lesson in stopping the car may rightly stand still, so a paused car counts as
        // well.
        EXPECT_TRUE(Game::carPaused || glm::distance(Mode()->ctlCar->Position(), at) > 1);
        world.Clear();
    }
}

/// A ring marks the first coin and follows it on the screen. The game doesn't pause for it.
TEST_F(LessonTest, WhatIsNewIsToldInPassing) {
    const auto isTold = [] { return world.FindComponent<TutorialFocus>() != nullptr; };
    G::stageId = 1;
    Run("GameAdventure", false, isTold);
    ASSERT_TRUE(isTold());
    engine::SceneObject& ring = world.FindComponent<TutorialFocus>()->Owner();
    const auto pixelsOff = [&] {
        // The ring lies in the UI and the coin in the world, so each goes through its own camera
        // and they are compared in pixels.
        const engine::Vec2 coin(engine::Camera::Main()->WorldToScreen({0, 0, 5}));
        return glm::distance(coin, engine::Vec2(engine::Camera::ForUi()->WorldToScreen(ring.Position())));
    };
    const engine::Vec3 start = Mode()->ctlCar->Position();
    for (int i = 0; i < 60; ++i) world.Frame(1 / 60.f);
    EXPECT_LT(pixelsOff(), 5);
    ring.SetActive(false);
    ring.SetActive(true);
    for (int i = 0; i < 30; ++i) world.Frame(1 / 60.f);
    EXPECT_LT(pixelsOff(), 5) << "it has lost its place";
    // `ring` must not be used from here on, as its object is expected to vanish during these
    // frames.
    for (int i = 0; i < 150; ++i) world.Frame(1 / 60.f);
    EXPECT_FALSE(isTold());
    EXPECT_GT(glm::distance(Mode()->ctlCar->Position(), start), 5);

    G::ME->finalClearedStageId = 1;
    const auto hasDriven = [] { return Mode() && Mode()->isStarted && Mode()->mgrLap->time > 2; };
    // No ring should come now, so two seconds of driving end the wait as well.
    Run("GameAdventure", false, [&] { return isTold() || hasDriven(); });
    EXPECT_FALSE(isTold());
}

/// Which parts of the lobby and which boosters are open after a number of stages. Note that TG::IsLocked() is true for open ones.
TEST_F(LessonTest, GatesOpenWithTheStages) {
    // One digit per gate, 1 for open: five lobby parts, then three boosters. After 15 stages
    // "11000111" means Home, Race and all boosters.
    const auto open = [](int cleared) {
        G::ME->finalClearedStageId = cleared;
        std::string gates;
        for (const LOCK_NAV part : {LOCK_NAV::Home, LOCK_NAV::Race, LOCK_NAV::RaceSilver, LOCK_NAV::Crazy, LOCK_NAV::RaceGold})
            gates += TG::IsLocked(part) ? '1' : '0';
        for (const TYPE_BOOST boost : {TYPE_BOOST::Booster1, TYPE_BOOST::Booster2, TYPE_BOOST::Booster3})
            gates += TG::IsLocked(boost) ? '1' : '0';
        return gates;
    };
    EXPECT_EQ(open(2), "00000000");
    EXPECT_EQ(open(3), "10000000");
    EXPECT_EQ(open(4), "10000100");
    EXPECT_EQ(open(8), "10000110");
    EXPECT_EQ(open(15), "11000111");
    EXPECT_EQ(open(24), "11100111");
    EXPECT_EQ(open(30), "11111111");

    TG::SetTutorialFlag_Game(TG::TUTO_FLOW::guideMyPimlo);
    // Setting a flag again must not store it twice.
    TG::SetTutorialFlag_Game(TG::TUTO_FLOW::guideMyPimlo);
    EXPECT_EQ(UserStorage::Game::tutorial.Get(), std::vector<std::string>{"U:R4"});
    int ends = 0;
    // With nothing to show it returns false, but still calls back once, so that a waiting caller
    // goes on.
    EXPECT_FALSE(TG::OpenStageTutorial(4, [&] { ++ends; }));
    EXPECT_EQ(ends, 1);
    UserStorage::Game::tutorial = {};
}

}  // namespace pimlo
