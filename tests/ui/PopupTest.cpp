/*
 * Checks PopupControl from the caller's side: dialogs, error questions, loading screens, notices
 * and the back key. Tests open something through it, let frames pass, and look at what is listed,
 * what blocks touches and what has been destroyed. Panels are often held by engine::Ref, which
 * turns empty when they are destroyed, so giving way can be seen. Time is counted in frames, about
 * 60 to the second.
 */
#include <gmock/gmock.h>
#include "GameDesk.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"
#include "engine/ui/touch/TouchRouter.h"
#include "ui/BackButtonControl.h"
#include "ui/UIRootManager.h"
#include "ui/dialogs/PanelExitApp.h"
#include "ui/loading/CommonLoadingPanel.h"
#include "ui/notices/CommonErrorPanel.h"
#include "ui/notices/CommonNotificationGame.h"

namespace pimlo {

using engine::Key;
using engine::world;
using enum TYPE_POPUP;

struct PopupTest : GameDesk {};

TEST_F(PopupTest, OneOfTheSameKindGivesWay) {
    auto open = [](TYPE_POPUP kind) { return engine::Ref<BasePanel>(PopupControl::OpenPopup(kind)); };
    engine::Ref<BasePanel> first = PopupControl::OpenPopup<PanelExitApp>(exitApp);
    Frames(30);
    auto second = open(exitApp);
    Frames(30);
    EXPECT_FALSE(first);
    EXPECT_EQ(PopupControl::GetTopPopup(), second.Get());
    EXPECT_TRUE(second->Owner().Child("SprBackdropGray")->IsActive());
    second->Close();
    Frames(30);

    auto notice = open(normalConfirm), another = open(normalConfirm);  // the one kind of which there may be several
    for (auto& panel : {notice, another}) panel->ShowSample();
    Frames(30);
    EXPECT_TRUE(notice && another);
}

TEST_F(PopupTest, AnUnknownPanelIsNone) {
    EXPECT_EQ(PopupControl::OpenPopup(lobbyTutorial), nullptr);
    // Neither an unknown kind nor a path without a template may leave the touch block set, as
    // there is no panel that would lift it.
    EXPECT_EQ(PopupControl::CreatePopup(setting, "Scene/Panels/Nothing", true), nullptr);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
}

// ---- errors

struct ErrorTest : GameDesk {
    /// Taps a button by its name.
    void Press(CommonErrorPanel& panel, const char* name) {
        // The place of the button is read from the layout, which has to be up to date first. Half
        // the height of the screen is 1 there and 360 for Tap.
        root->Get<engine::UiRoot>()->UpdateLayout();
        engine::Vec3 at = Part(panel.Owner(), name)->Position() * 360.f;
        Tap(at.x, at.y);
    }
    std::string answers;
};

TEST_F(ErrorTest, TheNewestLiesOnTopAndAnswersFirst) {
    auto ask = [this](const char* name) {
        return &PopupControl::OpenErrorPopup()
                    ->SetType(TYPE_ERROR_MSG::offline)
                    .SetConfirmCallback([this, name](bool yes) { answers += std::string(name) + (yes ? "+" : "-"); }, false)
                    .Init(0);
    };
    engine::Ref<CommonErrorPanel> older = ask("a"), newer = ask("b");
    // The loading panel is opened after the questions, and still the tap has to reach the button.
    PopupControl::ToggleMiniLoadingPopup(true);  // that of the failed request is still open
    Frames(30);
    EXPECT_TRUE(PopupControl::HasRetryConfirmPopup());
    Press(*newer, "Yes");
    EXPECT_EQ(answers, "b+");
    Frames(5);
    EXPECT_FALSE(newer);
    EXPECT_EQ(PopupControl::GetTopErrorPopup(), older.Get());
    Press(*older, "No");
    EXPECT_EQ(answers, "b+a-");
    Frames(5);
    EXPECT_FALSE(PopupControl::GetTopErrorPopup());
}

TEST_F(ErrorTest, EveryFailedTryMakesTheNextOneWait) {
    auto& panel = PopupControl::OpenErrorPopup()->SetType(TYPE_ERROR_MSG::server).SetOkCallback([this](auto) { answers += "ok"; }).Init(3);
    // Three failed tries cost 66 frames each, 198 in all. A tap after 193 frames is ignored, and
    // one 10 frames later counts.
    Frames(3 * 66 - 5);  // 3.3 seconds
    Press(panel, "Ok");
    EXPECT_EQ(answers, "");
    Frames(10);
    Press(panel, "Ok");
    EXPECT_EQ(answers, "ok");
}

TEST_F(ErrorTest, ALongMessageLeavesTheBlocksOnTheScreen) {
    std::string message;  // from a server
    for (int i = 0; i < 300; ++i) message += "word ";
    auto& panel = PopupControl::OpenErrorPopup()->SetMessage(message).SetOkCallback([this](auto) { answers += "ok"; }).Init(0);
    Frames(30);
    EXPECT_GT(Part(panel.Owner(), "Ok")->Position().y, -0.95f) << "the screen ends at -1";
    Press(panel, "Ok");
    EXPECT_EQ(answers, "ok");
}

TEST_F(ErrorTest, ThoseOfALostSceneAreForgotten) {
    // The panel is destroyed from outside and without an answer. PopupControl has to drop it, or
    // it would go on reporting an open question.
    world.Destroy(PopupControl::OpenErrorPopup()->SetConfirmCallback({}).Owner());
    Frames(1);
    EXPECT_FALSE(PopupControl::GetTopErrorPopup());
    EXPECT_FALSE(PopupControl::HasRetryConfirmPopup());
}

// ---- loading and notices

TEST_F(PopupTest, TipsFitTheStage) {
    G::curPlayingAdvStage = 7;
    CommonLoadingPanel& panel = *PopupControl::OpenLoadingPopup();
    // Opening twice must not add a second tip: Pivot is expected to have one child.
    PopupControl::OpenLoadingPopup();  // again, before it was hidden
    Frames(1);
    engine::SceneObject& pivot = *Part(panel.Owner(), "Pivot");
    ASSERT_EQ(pivot.ChildCount(), 1u);
    EXPECT_EQ(pivot.ChildAt(0)->name, "DoubleJump");
    EXPECT_EQ(CommonLoadingPanel::LastTip(), Localization2::Get("@TIP_DoubleJump"));  // for the run's own loading panel
    PopupControl::CloseLoadingPopup();
    Frames(1);
    EXPECT_EQ(pivot.ChildCount(), 0u);
    EXPECT_FALSE(PopupControl::IsLoading());
    G::curPlayingAdvStage = 0;
}

TEST_F(PopupTest, OnlyALongerWaitIsShown) {
    for (int time = 0; time < 2; ++time) {
        CommonLoadingPanel& panel = *PopupControl::OpenLoadingPopup();
        auto& calm = *Part(panel.Owner(), "Calm")->Get<engine::Widget>();
        // The second call, on frame 80, must not start the wait anew: 30 frames later, 110 after
        // the first call, Calm has faded. The second round shows that closing resets the wait.
        Frames(80);                        // a slow machine needs that long to enter the lobby
        PopupControl::OpenLoadingPopup();  // for the next scene
        EXPECT_EQ(calm.Alpha(), 1) << time;
        Frames(30);
        EXPECT_EQ(calm.Alpha(), 0);
        PopupControl::CloseLoadingPopup();
    }
}

/// A film that is playing has a UI root of its own, which may be destroyed before the next scene is loaded.
TEST_F(PopupTest, LoadingHangsBelowTheSceneNotBelowItsFilm) {
    world.Keep(*root);  // as each scene does with its own
    world.Create("Words").Add<engine::UiRoot>();
    EXPECT_EQ(PopupControl::OpenLoadingPopup()->Owner().Parent(), root);
}

TEST_F(PopupTest, ANoticePassesWithoutHoldingAnybodyUp) {
    engine::Ref<CommonNotificationGame> first = PopupControl::ShowGameNotification("one", 1);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
    Frames(40);
    EXPECT_TRUE(PopupControl::Empty());
    engine::Ref<CommonNotificationGame> second = PopupControl::ShowGameNotification("two", 1);
    Frames(5);
    // The second notice is still there after 75 frames, so the first, gone after 45, was replaced
    // and did not just run out.
    EXPECT_FALSE(first);
    Frames(70);
    EXPECT_TRUE(second);  // a second after it has opened
    Frames(40);
    EXPECT_FALSE(second);
}

TEST_F(PopupTest, WhoWaitsDoesNotWaitInTheNextScene) {
    PopupControl::ToggleMiniLoadingPopup(true);
    EXPECT_TRUE(PopupControl::IsMiniLoadingOpened());
    PopupControl::Clear();
    EXPECT_FALSE(PopupControl::IsLoading());
}

TEST_F(PopupTest, TheLoadingScreenMovesOnToTheNextScene) {
    UIRootManager& manager = UIRootManager::instance();
    manager.Init();
    CommonLoadingPanel& loading = *PopupControl::OpenLoadingPopup();
    engine::Ref<engine::SceneObject> old = root;
    // Called twice in one scene, Init has to keep the root. With a new UI Root it destroys the old
    // one; the loading panel hangs below that until then, and has to move over first or it would
    // be destroyed too.
    manager.Init();  // a second time in one scene
    ASSERT_TRUE(old);
    root = &world.Create("UI Root");
    root->Add<engine::UiRoot>();
    manager.Init();
    EXPECT_FALSE(old);
    EXPECT_EQ(loading.Owner().Parent(), root);
    EXPECT_EQ(loading.Owner().LocalPosition().z, -20000);
}

// ---- the back key

struct BackKeyTest : GameDesk {
    struct Scene : BaseScene {
        struct Description;
        void ExitApp() override { TalkingPanel::Tell("exit"); }
    };
    void Back() {
        engine::Input::Add(Key::Back);
        Frames(30);
    }
};
DESCRIBE(BackKeyTest::Scene) {}

TEST_F(BackKeyTest, MeansWhatTheSceneNeeds) {
    struct Case {
        TYPE_SCENE scene;
        TYPE_POPUP open, topAfter;
    };
    // The second value is the panel on the screen when the key comes, the third the one on top
    // afterwards, with none for an empty stack. On the title, Back puts exitApp above login,
    // closes setting and leaves agreement alone.
    for (auto [type, open, topAfter] : {
             Case{TYPE_SCENE::Title, login, exitApp},
             Case{TYPE_SCENE::Title, setting, none},
             Case{TYPE_SCENE::Title, agreement, agreement},
             Case{TYPE_SCENE::Lobby, none, exitApp},
             Case{TYPE_SCENE::Lobby, buyComplete, buyComplete},
             Case{TYPE_SCENE::GameAdventure, gamePauseStage, none},
             Case{TYPE_SCENE::GameAdventure, gameUiStage, gameUiStage},
             Case{TYPE_SCENE::Tutorial, setting, setting},
         }) {
        auto& scene = world.Create("Scene").Add<Scene>();
        scene.Owner().Add<BackButtonControl>().Init(scene, type);
        if (open != none) Open(open, true);
        // Until this event the lobby ignores the key when no panel is open. The 20 frames after it
        // let the panel finish opening, since a key that comes during its tweens is lost.
        G::DispatchEvent(EventCreator::CompleteLobbyInitAll());
        Frames(20);
        Back();
        BasePanel* top = PopupControl::GetTopPopup();
        EXPECT_EQ(top ? top->popupType : none, topAfter) << int(type) << " " << int(open);
        while ((top = PopupControl::GetTopPopup())) world.DestroyNow(top->Owner());
        world.DestroyNow(scene.Owner());
        Frames(1);
        // The dispatcher may have gone with the scene, and the next case sends an event again.
        if (!G::ED) G::ED = std::make_unique<EventDispatcher>();
    }
}

TEST_F(BackKeyTest, WaitsForWhatIsUnderWay) {
    auto& scene = world.Create("Scene").Add<Scene>();
    scene.Owner().Add<BackButtonControl>().Init(scene, TYPE_SCENE::Lobby);
    Back();
    EXPECT_TRUE(PopupControl::Empty()) << "the lobby is not ready";
    BasePanel& panel = Open(setting, true);
    Frames(5);
    // The key comes while the tweens run and is dropped, not kept: 20 frames later the panel is
    // open and has not begun to close.
    engine::Input::Add(Key::Back);
    Frames(20);
    EXPECT_FALSE(panel.IsClosing()) << "it was still opening";
    PopupControl::ToggleMiniLoadingPopup(true);
    Back();
    EXPECT_FALSE(PopupControl::Empty());
    PopupControl::ToggleMiniLoadingPopup(false);
    // The event of the lobby has still not come, yet the panel closes. Not being ready holds back
    // exitApp, not the closing of what is open.
    Back();
    EXPECT_TRUE(PopupControl::Empty());
}

}  // namespace pimlo
