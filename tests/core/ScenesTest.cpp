/*
 * Checks what a scene does when it is created, when the program returns from a pause and when the
 * next scene can't be loaded, and how faults are reported. The fixture installs a Recorder as
 * Upstairs::impl before it creates the Stage, so calls made during the scene's start are already
 * recorded. Tests compare the recorded words, in order, and empty the record with Calls(). The
 * world, G, the settings and the service pointers are global, so a test that changes one has to
 * put it back.
 */
#include <gtest/gtest.h>
#include "core/G.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AnalyticService.h"
#include "core/services/Upstairs.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

using namespace pimlo;
using engine::world;

namespace pimlo::test {

/// Records the calls that scenes make.
struct Recorder : UpstairsImpl {
    void ClearPools() override { calls += "pools "; }
    // Writes a different word if the events aren't there yet, which turns a wrong start order into
    // a visible difference.
    void StartSound(TYPE_SCENE) override { calls += G::ED ? "sound " : "sound-without-events "; }
    void AddBackButton(BaseScene&) override { calls += "back "; }
    void ResetServiceStatus() override { calls += "stale "; }
    void CheckServiceStatusOnResume(std::function<void()> onComplete) override {
        calls += "check ";
        // Answers at once, so "checked" follows "check" within the same call.
        onComplete();
    }
    void OpenBlackScreen() override { calls += "black "; }
    void ShowNotice(std::string_view textSpec, float) override { calls.append(textSpec) += " "; }
    std::string calls;
};

/// Scene that shows a notice when its check of the service is complete.
struct Stage : BaseScene {
    struct Description;
    void Awake() override {
        sceneType = TYPE_SCENE::Lobby;
        CheckDB();
    }
    void ProcCheckServiceStatus_Complete() override { Upstairs::impl->ShowNotice("checked", 0); }
    void Hear(ESceneEvent& e) { heard = e.sceneType; }
    static inline TYPE_SCENE heard;
};
DESCRIBE(Stage) {}

/// A scene whose services are replaced by a Recorder.
struct Scenes : testing::Test {
    Scenes() {
        world.Clear();
        // Upstairs::impl owns the recorder, and the raw pointer only serves to read it. It is
        // valid until the destructor installs another implementation.
        Upstairs::impl.reset(recorder = new Recorder);
        scene = &world.Create("Scene").Add<Stage>();
    }
    ~Scenes() {
        // The scene goes first, so whatever it calls while being destroyed still reaches the
        // recorder.
        world.Clear();
        Upstairs::impl = std::make_unique<UpstairsImpl>();
    }
    std::string Calls() { return std::exchange(recorder->calls, ""); }
    void GoAwayFor(double seconds) {
        // The clock is moved between pausing and resuming, so the scene sees a long absence
        // although no frame runs and nobody waits.
        world.SetPaused(true);
        world.realTime += seconds;
        world.SetPaused(false);
    }

    Recorder* recorder;
    Stage* scene;
};

TEST_F(Scenes, BringTheirServicesUpInOrderAndTakeTheEventsWithThem) {
    EXPECT_EQ(Calls(), "pools sound back ");
    ASSERT_TRUE(G::ED);
    G::ED->AddEventListener(PimloEventType::SCENE_CHANGE, scene, &Stage::Hear);
    G::DispatchEvent(EventCreator::ChangeSceneEvent(TYPE_SCENE::Title));
    EXPECT_EQ(Stage::heard, TYPE_SCENE::Title);
    // The dispatcher belongs to the life of the scene and must be gone as soon as the scene is.
    world.DestroyNow(scene->Owner());
    EXPECT_FALSE(G::ED);
}

TEST_F(Scenes, ReturnToTheTitleAfterTenMinutesAway) {
    Calls();
    // Exactly 600 seconds still counts as a short absence and only leads to a check. Half a second
    // more opens the black screen instead.
    GoAwayFor(600);
    EXPECT_EQ(Calls(), "stale check checked ");
    GoAwayFor(600.5);
    EXPECT_EQ(Calls(), "stale black ");
    // The notice waits until it is opened and is shown once: the second call adds nothing to the
    // record.
    BaseScene::OpenNotice();
    BaseScene::OpenNotice();
    EXPECT_EQ(Calls(), "@AD_0316 ");

    G::isLockedCSS = true;  // set while the title runs its own check
    GoAwayFor(5);
    EXPECT_EQ(Calls(), "");
    G::isLockedCSS = false;
}

TEST_F(Scenes, AWayThatEndsNowhereLeadsToTheTitleWhichSaysSo) {
    engine::Problems problems;
    // Only the title gets a template. "Scenes/Nowhere" has none, so loading it must fail.
    engine::Template::AddText("folder Scenes\nSomeTitle\n    Here\n", problems);
    // A copy, because the settings are global and are put back at the end of the test.
    const SceneInfo usual = CDSettings::config().scenes;
    CDSettings::config().scenes.title = "Scenes/SomeTitle";
    CDSettings::config().scenes.lobby = "Scenes/Nowhere";
    for (auto* go : {&SceneChanger::ChangeIntoLobbyFromTitle, &SceneChanger::ChangeToCutscene}) {
        CDSettings::config().scenes.introAfterTitle = "Scenes/Nowhere";
        world.LoadScene("Splash");
        go();
        // Several frames, because both the failed change and the way back to the title have to
        // take place.
        for (int i = 0; i < 3; ++i) world.Frame(0.02f);
        EXPECT_EQ(world.ActiveScene(), "SomeTitle");
        Calls();
        BaseScene::OpenNotice();
        EXPECT_EQ(Calls(), "@AD_0255 ");
    }
    CDSettings::config().scenes = usual;
}

TEST_F(Scenes, AnEventMayEndItsOwnScene) {
    struct Ender : engine::Object {
        // Destroys the scene, and with it the dispatcher, while that dispatcher is still calling
        // its listeners. The dispatch must survive this and still release the payload.
        void End(EGameEvent&) { world.DestroyNow(*scene); }
        engine::Ref<engine::SceneObject> scene;
    } ender;
    ender.scene = &scene->Owner();
    G::ED->AddEventListener(PimloEventType::GAME_OVER, &ender, &Ender::End);
    EGameEvent& e = EventCreator::GameOverEvent({}, TYPE_GAMEOVER::exit);
    G::DispatchEvent(e);
    EXPECT_FALSE(G::ED);
    EXPECT_FALSE(e.isUsing);
}

TEST(Faults, AreReportedOnce) {
    struct Reports : AnalyticServiceImpl {
        void RecordCustomException(std::string_view name, std::string_view, std::string_view) override { names.append(name) += " "; }
        std::string names;
    };
    auto* reports = new Reports;
    // The pointer takes ownership, so `reports` may not be used after the last line of this test
    // replaces it.
    AnalyticService::impl.reset(reports);
    auto report = [&](const std::string& what, engine::Log::Kind kind = engine::Log::Kind::Error) {
        G::OnReceivedLogMessage(what, "", kind);
        // Runs a frame before reading the names, so that a report sent with the next frame is
        // included.
        world.Frame(0.01f);
        return std::exchange(reports->names, "");
    };
    EXPECT_EQ(report("something else"), "");
    EXPECT_EQ(report("Stale touch", engine::Log::Kind::Warning), "");
    EXPECT_EQ(report("Stale touch"), "Error ");
    EXPECT_EQ(report("Stale touch"), "");
    // The kind is part of what is remembered: the same text is reported again as an exception.
    EXPECT_EQ(report("Stale touch", engine::Log::Kind::Exception), "Exception ");
    // The error and the exception are already remembered, so nine more make eleven and push out
    // the oldest, the plain error.
    for (int i = 0; i < 9; ++i) report("Stale touch " + std::to_string(i));
    EXPECT_EQ(report("Stale touch"), "Error ");  // only the latest ten are remembered, so it is reported again
    AnalyticService::impl = std::make_unique<AnalyticServiceImpl>();
}

}  // namespace pimlo::test
