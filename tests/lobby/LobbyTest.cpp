#include "../app/PlayedGame.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "core/scenes/SceneChanger.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderSettings.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/text/Random.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "lobby/LobbySceneChanger.h"
#include "lobby/SceneLobby.h"
#include "lobby/parts/LobbyRaceMgr.h"
#include "lobby/parts/NewsButtons.h"
#include "maps/LobbyCrazyMgr.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/account/SocialService.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/DReward.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DQuest.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/BasePanel.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/lobby/TG.h"
#include "ui/objects/ObjectButton.h"
#include "ui/settings/SettingBar.h"

namespace pimlo {

using engine::Random;
using engine::world;

/// Opens the lobby, by default for a player who is well advanced.
struct LobbyTest : PlayedGame {
    explicit LobbyTest(const char* player = "middle") : PlayedGame(player) {
        ShortRoad::isSignedIn = false;
        world.LoadScene("ShortRoad");
        for (int frame = 0; frame < 600 && !ShortRoad::isSignedIn; ++frame) visitor.Step();
    }
    /// Turns the tutorials off.
    static void SkipLessons() { CDSettings::config().disableFlowTutorial = CDSettings::config().disableStageTutorial = true; }
    void Enter(LobbySceneType part) {
        SceneChanger::ChangeIntoLobby(part);
        visitor.Step(2);
        visitor.ReadNews();
    }
    /// Expects that the game accepts input and offers something to press.
    void ExpectFree(const char* when) {
        EXPECT_TRUE(visitor.WaitUntilFree()) << when;
        if (!world.FindComponent<SceneLobby>()) return;  // a run has begun instead
        // A popup may close by itself, and a lesson whose button is not shown waits before its light appears.
        if (Visitor::Places().empty()) visitor.Step(150);
        EXPECT_THAT(Visitor::Places(), testing::Not(testing::IsEmpty())) << when;
    }
};

/// Ways into the lobby after a stage was cleared for the first time are tested in FirstHourTest.
TEST_F(LobbyTest, WhicheverWayOneComesOneCanGoOn) {
    using enum LobbyEntry::Way;
    const struct {
        LobbyEntry::Way way;
        const char* screen;
        std::initializer_list<const char*> steps;
    } ways[] = {
        {AdvRetry, "PanelGameReadyStage", {"BtnStage", "BaseModel2", "/Start", "drive", "skip", "/Again"}},
        {AdvNextStage, "PanelGameReadyStage", {"BtnStage", "BaseModel2", "/Start", "drive", "skip", "/Next"}},
        {Normal, "Lobby_Stage", {"BtnStage", "BaseModel2", "/Start", "drive", "skip", "/Home"}},
        {CrazyContinue, "PanelGameReadyCrazy", {"BtnCrazy", "Crazy/Character", "/Start", "fall", "skip", "/Go"}},
        {GameReady, "PanelGameReadyCrazy", {"BtnCrazy", "Crazy/Character", "/Start", "drive", "skip", "/Next"}},
        {CrazyComplete, "PanelCrazyRewardView", {"BtnCrazy", "Crazy/Character", "/Start", "drive", "skip", "/Complete"}},
        {CrazyFail, "Lobby_Crazy", {"BtnCrazy", "Crazy/Character", "/Start", "fall", "skip", "/Home"}},
        {GameReady, "PanelGameReadyRace5", {"BtnRace", "BtnPvp5", "/League1", "/Start", "drive", "skip", "/Again"}},
        {GameReady, "PanelGameReadyRace2", {"BtnRace", "BtnPvp2", "Attack/Race", "/Start", "drive", "skip", "/Again"}},
        {RaceReplayEnd, "PanelRaceRank", {"BtnRace", "BtnPvpRank", "RecordsTab/Off", "/Watch", "/Screen"}},
    };
    SkipLessons();
    world.LoadScene("Title");
    ASSERT_TRUE(visitor.EnterLobby());
    EXPECT_EQ(world.FindComponent<SceneLobby>()->way, FirstEnter);
    for (const auto& [way, screen, steps] : ways) {
        SCOPED_TRACE(screen);
        visitor.Press("SceneNav/BtnHome");
        Follow(steps);
        for (int frame = 0; frame < 90 * 60 && !world.FindComponent<SceneLobby>(); ++frame) visitor.Step();
        visitor.ReadNews();
        ASSERT_EQ(world.FindComponent<SceneLobby>()->way, way);
        EXPECT_EQ(Visitor::Screen(), screen);
        EXPECT_EQ(engine::RenderSettings::world, "farm") << "the colours of the run have come along";
        ExpectFree(screen);
        ASSERT_TRUE(visitor.EnterLobby());
    }
}

/// In these two cases the schedule of the visit never ends.
TEST_F(LobbyTest, AfterANewChapterAndWithoutAKeyTheBackKeyOnlyClosesPopups) {
    SkipLessons();
    Enter(LobbySceneType::Home);
    const std::function<void()> comings[]{
        [] {
            G::isNewAdvChapterOpen = true;
            G::chapterId = 1;
        },
        [] {
            G::openReadyPopupRace5 = true;
            G::BATTERY->infoList.at(TYPE_BATTERY::race).count = 0;
        },
    };
    for (const auto& come : comings) {
        come();
        SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
        visitor.Step(2);
        visitor.ReadNews();
        ASSERT_TRUE(visitor.EnterLobby());
        visitor.Back();
        visitor.WaitUntilFree();
        EXPECT_EQ(Visitor::Screen(), "Lobby_Stage") << "after " << int(world.FindComponent<SceneLobby>()->way);
    }
}

/// After a long absence at the last result the game starts again at the title, where another player may sign in.
TEST_F(LobbyTest, ThePrizeOfACubeIsShownAlsoAfterAnAbsence) {
    using enum LobbyEntry::Way;
    SkipLessons();
    Enter(LobbySceneType::Crazy);
    Follow({"Crazy/Character", "/Start", "drive", "skip", "/Next", "/Start", "drive", "skip"});
    const auto prize = DCrazyLobby::completeInfo;
    const std::string winner = UserStorage::User::userId;
    for (const auto& [saved, way] : {std::pair(winner, CrazyComplete), {"somebody else", FirstEnter}}) {
        DCrazyLobby::completeInfo = prize;
        G::advClearReward = std::make_shared<DReward>(TYPE_REWARD::coin, 0, 100);
        UserStorage::User::userId = saved;
        SceneChanger::ChangeToTitle();
        ASSERT_TRUE(visitor.EnterLobby());
        EXPECT_EQ(world.FindComponent<SceneLobby>()->way, way);
        EXPECT_FALSE(DCrazyLobby::IsCrazyComplete());
        EXPECT_EQ(G::openNoticeAndEvent, saved == winner) << "notices are read only in a first visit";
        EXPECT_EQ(G::advClearReward != nullptr, saved == winner) << "the map's reward waits for the next visit, but not for another player";
    }
}

/// The game may have been closed while the map of another chapter was loading, so the saved chapter and stage can disagree.
TEST_F(LobbyTest, OneStandsOnTheMapThatIsShown) {
    SkipLessons();
    UserStorage::Game::lastEnteredChapterId = 2;
    UserStorage::Game::lastPlacedStageId = 25;
    Enter(LobbySceneType::Stage);
    EXPECT_EQ(G::chapterId, 2);
    EXPECT_EQ(G::stageId, 11);
}

TEST_F(LobbyTest, AgainAndNextLeadWhereTheySayAlsoFromANewStage) {
    SkipLessons();
    for (const auto& [way, stage] : {std::pair(&G::isAdvRetry, 12), {&G::isAdvNextStage, 13}}) {
        UserStorage::Game::lastEnteredChapterId = 2;
        UserStorage::Game::lastPlacedStageId = 12;
        G::isNewAdvStageOpen = *way = true;
        Enter(LobbySceneType::Stage);
        EXPECT_EQ(Visitor::Screen(), "PanelGameReadyStage");
        EXPECT_EQ(G::stageId, stage);
    }
}

TEST_F(LobbyTest, TheDriverOfACrazyWorldCanBeTapped) {
    SkipLessons();
    Enter(LobbySceneType::Crazy);
    engine::SceneObject& driver = *LobbyCrazyMgr::GetCharacter();
    const engine::Camera& eye = *engine::Camera::Main();
    const engine::Vec3 at = eye.WorldToScreen(driver.Position() + engine::Vec3(0, 0.5f, 0));
    EXPECT_EQ(ObjectButton::At(eye, {at.x, at.y}), driver.Get<ObjectButton>());
}

/// Behind each part one sees the opposite one.
TEST_F(LobbyTest, ATapOnAFarPartOpensNothing) {
    SkipLessons();
    Enter(LobbySceneType::Stage);
    engine::SceneObject& podium = *world.FindComponent<SceneLobby>()->RaceMgr->Owner().Child("LobbyPart_Race/UI/P_a00_Btn_PvpRank");
    const engine::Camera& eye = *engine::Camera::Main();
    const engine::Vec2 there(eye.WorldToScreen(podium.Position() + engine::Vec3(0, 1.6f, 0)));
    ASSERT_EQ(ObjectButton::At(eye, there), podium.Get<ObjectButton>());
    visitor.Tap(there);
    visitor.WaitUntilFree();
    EXPECT_EQ(Visitor::Screen(), "Lobby_Stage");
}

/// The title bar has a back button only on pages that need one.
TEST_F(LobbyTest, APageOffersNoButtonThatDoesNothing) {
    SkipLessons();
    Enter(LobbySceneType::Home);
    Follow({"Corner/Setting", "SupportTab/Off", "Terms/Go"});
    EXPECT_EQ(Visitor::Places().size(), 1u);
    Follow({"Inside/Shut"});
    EXPECT_EQ(Visitor::Screen(), "PanelSetting");
}

/// Signing in or changing the language restarts the game while the settings are still open.
TEST_F(LobbyTest, ANewQualityIsSeenHoweverTheSettingsEnd) {
    SkipLessons();
    Enter(LobbySceneType::Home);
    Follow({"Corner/Setting"});
    world.FindComponent<QualityBar>()->Owner().GetBelow<engine::Slider>()->SetValue(UserStorage::QUALITY_LOW);
    SceneChanger::ChangeToTitle();
    ASSERT_TRUE(visitor.WaitUntilFree());
    EXPECT_FLOAT_EQ(UserStorage::Setting::gameQuality, UserStorage::QUALITY_LOW);
    EXPECT_FLOAT_EQ(engine::RenderSettings::quality, UserStorage::QUALITY_LOW);
}

/// The panel of the duel hides the ranks for a while, and their countdown must go on afterwards.
TEST_F(LobbyTest, TheLeaguesWeekGoesOnAfterALookAtADuel) {
    SkipLessons();
    Enter(LobbySceneType::Race);
    Follow({"BtnPvpRank", "RecordsTab/Off", "/Again", "back"});
    ASSERT_EQ(Visitor::Screen(), "PanelRaceRank");
    auto* left = PopupControl::GetTopPopup()->Owner().Child("content/Column/Paper/Clock/Left")->Get<engine::Label>();
    left->SetText("");
    visitor.Step(90);
    EXPECT_NE(left->Text(), "");
}

/// A player whose next tutorial is that of the crazy chapters.
struct CrazyLesson : LobbyTest {
    CrazyLesson() : LobbyTest("25") {}
};

/// Earlier tutorials are tested in FirstHourTest.
TEST_F(CrazyLesson, LeadsToTheFirstStep) {
    Enter(LobbySceneType::Stage);
    EXPECT_EQ(Visitor::Screen(), "PanelUITutoStage_0004");
    Follow({"Aim/Touch", "Aim/Touch", "Aim/Touch"});
    EXPECT_EQ(Visitor::Screen(), "PanelUITutoFlow_0013");
    Follow({"Aim/Touch"});
    EXPECT_EQ(Visitor::Screen(), "PanelGameLoadingCrazy");
}

static bool IsOnTop(TYPE_POPUP type) {
    const BasePanel* top = PopupControl::GetTopPopup();
    return top && top->popupType == type;
}
static bool IsLesson() { return IsOnTop(TYPE_POPUP::lobbyTutorial); }

/// Nothing but the light of a tutorial can be touched. It must be there even if the lobby shows another part, and the panel that the
/// tutorial explains has closed.
TEST_F(LobbyTest, EveryLessonHasAWayOn) {
    SkipLessons();
    Enter(LobbySceneType::Home);
    ASSERT_TRUE(visitor.EnterLobby());
    const auto pressLight = [&] {
        int tries = 20;
        while (!visitor.Press("Aim/Touch") && --tries > 0) visitor.Step(10);
        return tries > 0 && visitor.WaitUntilFree();
    };
    int learnt = 0;
    for (const std::string& lesson : engine::Template::Paths()) {
        if (!lesson.starts_with("Scene/Panels/Tutorial/PanelUITuto")) continue;
        for (const auto shown : {LobbySceneType::Home, LobbySceneType::Stage}) {
            PopupControl::CreatePopup(TYPE_POPUP::lobbyTutorial, lesson, false);
            visitor.WaitUntilFree();
            while (IsLesson()) {
                world.FindComponent<LobbySceneChanger>()->RotateToScene(shown, true);
                ASSERT_TRUE(pressLight()) << lesson;
            }
            ASSERT_TRUE(visitor.EnterLobby()) << lesson;
        }
        ++learnt;
    }
    EXPECT_GT(learnt, 20);
}

TEST_F(LobbyTest, TheLightOfALessonLiesOnItsButtonInWindowsOfAllShapes) {
    SkipLessons();
    Enter(LobbySceneType::Stage);
    PopupControl::CreatePopup(TYPE_POPUP::lobbyTutorial, "Scene/Panels/Tutorial/PanelUITutoStage_0002", false);
    for (const auto& [width, height] : {std::pair(1280, 720), {1600, 720}, {1024, 768}, {720, 1280}}) {
        engine::Screen::SetWindow(width, height);
        visitor.WaitUntilFree();
        const engine::Vec3 away = world.Find("Aim")->Position() - world.FindTag("nav_home")->Position();
        EXPECT_LT(glm::length(engine::Vec2(away)), 0.001f) << width;
    }
}

/// A tutorial of the lobby.
struct Lesson {
    const char* cleared;  // number of cleared stages after which it comes
    LobbySceneType part;  // what it leads to
    const char* screen;
};
void PrintTo(const Lesson& lesson, std::ostream* out) { *out << "after stage " << lesson.cleared; }

/// A player who holds the phone with two thumbs. One taps the light of the tutorial, the other one touches and drags whatever it likes.
struct TwoThumbs : LobbyTest, testing::WithParamInterface<Lesson> {
    TwoThumbs() : LobbyTest(GetParam().cleared) {}

    void Thumb(engine::Touch::Phase phase) {
        isHolding = phase == engine::Touch::Pressed || phase == engine::Touch::Moved;
        at = glm::clamp(at, engine::Vec2(1), engine::Vec2(engine::Screen::width, engine::Screen::height) - 1.f);
        engine::Input::Add({1, phase, at.x, at.y});
        visitor.Step();
    }
    void Drag() {
        const float way = Random::Range(0, 2) ? 40 : -40;
        for (int i = Random::Range(1, 12); i > 0; --i) at.x += way, Thumb(engine::Touch::Moved);
    }
    /// Does anything but tap the light.
    void Disturb() {
        enum What { thumb, drag, backKey, window, shop };
        static constexpr const char* NAMES[]{"thumb", "drag", "back key", "window", "shop"};
        const int what = std::min(Random::Range(0, 8), Random::Range(0, 5));  // mostly the thumb
        story += NAMES[what] + std::string(", ");
        if (what == thumb) Thumb(isHolding ? engine::Touch::Released : engine::Touch::Pressed);
        if (what == drag && isHolding) Drag();
        if (what == backKey) visitor.Back();
        if (what == window) engine::Screen::SetWindow(engine::Screen::windowHeight, engine::Screen::windowWidth);
        if (what == shop) PopupControl::OpenPopup(TYPE_POPUP::eventShop);
        visitor.Step(Random::Range(0, 30));
    }
    void TapLight() {
        const std::vector<Visitor::Place> places = Visitor::Places();
        const auto light = std::ranges::find_if(places, [](const auto& place) { return place.name.ends_with("Aim/Touch"); });
        if (light == places.end()) return;
        story += "light, ";
        engine::Input::Add({0, engine::Touch::Pressed, light->pixel.x, light->pixel.y});
        visitor.Step();
        Disturb();
        engine::Input::Add({0, engine::Touch::Released, light->pixel.x, light->pixel.y});
        visitor.Step(6);
        if (IsLesson()) Disturb();  // the next screen follows in a moment
    }

    engine::Vec2 at{0};  // the thumb
    bool isHolding = false;
    std::string story;
};

TEST_P(TwoThumbs, FindTheWayOn) {
    constexpr int ROUNDS = 12, MOST = 30;
    for (int round = 0; round < ROUNDS; ++round) {
        SkipLessons();
        Enter(LobbySceneType(round % 4));
        ASSERT_TRUE(visitor.EnterLobby()) << story;
        Random::Seed(std::uint64_t(round));  // loading a scene has chosen another seed
        story.clear();
        at = {640, 420};
        Thumb(engine::Touch::Pressed);
        Drag();
        CDSettings::config().disableStageTutorial = false;
        UserStorage::Game::tutorial = std::vector<std::string>();
        ASSERT_TRUE(TG::OpenStageTutorial(G::ME->finalClearedStageId, nullptr));
        for (int tries = 0; tries < MOST && visitor.WaitUntilFree(); ++tries) {
            if (IsOnTop(TYPE_POPUP::eventShop)) visitor.Back();
            if (IsLesson()) Disturb(), TapLight();
        }
        if (isHolding) Thumb(engine::Touch::Released);
        engine::Screen::SetWindow(1280, 720);
        visitor.WaitUntilFree();
        EXPECT_EQ(Visitor::Screen(), GetParam().screen) << story;
        EXPECT_EQ(world.FindComponent<SceneLobby>()->curSceneType, GetParam().part) << story;
    }
}
INSTANTIATE_TEST_SUITE_P(Table, TwoThumbs,
                         testing::Values(Lesson{"1", LobbySceneType::Stage, "PanelGameReadyStage"},
                                         Lesson{"2", LobbySceneType::Stage, "PanelGameReadyStage"},
                                         Lesson{"3", LobbySceneType::Home, "PanelGatcha"}, Lesson{"6", LobbySceneType::Home, "PanelGatcha"},
                                         Lesson{"10", LobbySceneType::Stage, "Lobby_Stage"},
                                         Lesson{"15", LobbySceneType::Race, "PanelGameReadyRace5"},
                                         Lesson{"25", LobbySceneType::Crazy, "PanelGameReadyCrazy"}));

/// A player who has just unlocked the races.
struct NewRacer : LobbyTest {
    NewRacer() : LobbyTest("15") {}
};

/// The button lies on an empty list, whose scroll view takes touches as well. Who is not signed in gets another one.
TEST_F(NewRacer, IsLedFromTheEmptyListToTheLeagues) {
    SkipLessons();
    Enter(LobbySceneType::Race);
    Follow({"BtnPvpRank", "RecordsTab/Off"});
    EXPECT_TRUE(world.Find("Stranger")->Child("Notice")->IsActive());
    SocialService::friends().LogIn([](bool) {});
    Follow({"back", "BtnPvpRank", "RecordsTab/Off", "Racer/Notice/Way"});
    EXPECT_EQ(Visitor::Screen(), "PanelGameReadyRace5");
    SocialService::friends().LogOut([](bool) {});
}

/// The parameter is an advanced player, or one who gets a tutorial at each visit.
struct RandomTaps : LobbyTest, testing::WithParamInterface<const char*> {
    RandomTaps() : LobbyTest(GetParam()) {}
};

/// After any number of random taps the game must still accept input.
TEST_P(RandomTaps, LeaveTheScreenFree) {
    constexpr int VISITS = 20, TAPS = 25;
    for (int visit = 0; visit < VISITS; ++visit) {
        Random::Seed(std::uint64_t(visit));
        UserStorage::Game::tutorial = std::vector<std::string>();
        SceneChanger::ChangeIntoLobby(LobbySceneType(visit % 4));
        visitor.Step(2);
        visitor.WaitUntilFree();
        std::string taps;
        for (int tap = 0; tap < TAPS && world.FindComponent<SceneLobby>(); ++tap) {
            const std::vector<Visitor::Place> places = Visitor::Places();
            const engine::Vec2 anywhere(Random::Range(0.f, float(engine::Screen::width)),
                                        Random::Range(0.f, float(engine::Screen::height)));
            const bool aims = !places.empty() && Random::Range(0, 3) > 0;
            const Visitor::Place place = aims ? places[std::size_t(Random::Range(0, int(places.size())))] : Visitor::Place{"", anywhere};
            const bool leavesTheGame = place.name.find("Unregist") != std::string::npos || place.name.find("Logout") != std::string::npos;
            taps += Visitor::Screen() + ": " + place.name + "\n";
            if (!leavesTheGame) visitor.Tap(place.pixel);
            visitor.Step(Random::Range(0, 30));
            if (Random::Range(0, 8) == 0 && !PopupControl::Empty()) visitor.Back();  // without an open panel this would leave the game
        }
        SCOPED_TRACE(taps);
        ExpectFree(("after visit " + std::to_string(visit)).c_str());
        ASSERT_TRUE(visitor.EnterLobby()) << Visitor::Screen();
    }
}
INSTANTIATE_TEST_SUITE_P(Table, RandomTaps, testing::Values("middle", "1", "3", "6", "15", "25"));

TEST_F(LobbyTest, ANewMonthBeginsWithAGift) {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Home);
    const auto isTold = [] {
        const BasePanel* top = PopupControl::GetTopPopup();
        return top && top->popupType == TYPE_POPUP::monthlyReward;
    };
    for (int frame = 0; frame < 900 && !isTold(); ++frame) visitor.Step();
    EXPECT_TRUE(isTold());
    visitor.ReadNews();
    ExpectFree("after it");
}

TEST_F(LobbyTest, ADragTurnsToTheNextPartAndAShortOneBack) {
    Enter(LobbySceneType::Home);
    ASSERT_TRUE(visitor.EnterLobby());
    const auto drag = [&](float pixels) {
        constexpr int STEPS = 10;
        const float x = 640, y = 420;
        engine::Input::Add({0, engine::Touch::Pressed, x, y});
        for (int i = 1; i <= STEPS; ++i) {
            visitor.Step();
            engine::Input::Add({0, engine::Touch::Moved, x + pixels * float(i) / STEPS, y});
        }
        visitor.Step(10);
        engine::Input::Add({0, engine::Touch::Released, x + pixels, y});
        visitor.WaitUntilFree();
        return Visitor::Screen();
    };
    EXPECT_EQ(drag(60), "Lobby_Home");
    EXPECT_EQ(drag(-200), "Lobby_Stage");
    EXPECT_EQ(drag(200), "Lobby_Home");
    EXPECT_EQ(drag(200), "Lobby_Race");
    EXPECT_EQ(drag(-200), "Lobby_Home");
}

/// The price of a booster is refunded if the player puts it back or closes the panel without starting, and only then.
TEST_F(LobbyTest, ABoosterIsPaidOnce) {
    SkipLessons();
    DRequestParam run("stage", 1);
    run.Add("boost", "001");  // uses up the only one that the player has, so that the next one costs money
    GSApi::impl->StartAdventureMode(false, run, nullptr, nullptr);
    visitor.WaitUntilFree();
    UserStorage::Game::boosterLockAdv = std::vector<int>{0, 0, 0};
    G::openStageReadyPopup = G::isAdvRetry = true;
    Enter(LobbySceneType::Stage);
    ASSERT_TRUE(visitor.WaitUntilFree());
    ASSERT_EQ(Visitor::Screen(), "PanelGameReadyStage");
    const auto press = [&](const char* end) {
        for (const Visitor::Place& place : Visitor::Places()) {
            if (!place.name.ends_with(end)) continue;
            visitor.Tap(place.pixel);
            return visitor.WaitUntilFree();
        }
        return false;
    };
    const int coins = G::MONEY->coin, price = G::PRICE->booster3.price;
    ASSERT_TRUE(press("Booster3"));
    ASSERT_EQ(G::MONEY->coin, coins - price);
    ASSERT_TRUE(press("Booster3"));
    EXPECT_EQ(G::MONEY->coin, coins) << "put back";
    ASSERT_TRUE(press("Booster3"));
    EXPECT_THAT(UserStorage::Game::boosterLockAdv.Get(), testing::ElementsAre(0, 0, 1));
    ASSERT_TRUE(press("Close"));
    EXPECT_EQ(G::MONEY->coin, coins);
    EXPECT_THAT(UserStorage::Game::boosterLockAdv.Get(), testing::ElementsAre(0, 0, 1)) << "chosen the next time, too";
}

/// The ready panels remember what the server has offered for it.
TEST_F(LobbyTest, AVideoAdIsOfferedAgainAtOnce) {
    SkipLessons();
    Enter(LobbySceneType::Stage);
    ASSERT_TRUE(visitor.EnterLobby());
    for (const bool isKnown : {false, true}) {
        BasePanel& panel = *PanelGameReadyControl::OpenAdv();
        const engine::SceneObject& offer = *panel.Owner().Child("content/Column/Film");
        visitor.Step(6);
        EXPECT_EQ(offer.IsActive(), isKnown) << "while the panel opens";
        ASSERT_TRUE(visitor.WaitUntilFree());
        EXPECT_TRUE(offer.IsActive());
        panel.Close();
        ASSERT_TRUE(visitor.WaitUntilFree());
    }
}

/// On the first run of a stage, an ability can turn obstacles into bigger coins.
TEST_F(LobbyTest, ARaceIsNoFirstRunOfAStage) {
    SkipLessons();
    Enter(LobbySceneType::Home);
    ASSERT_TRUE(visitor.EnterLobby());
    Game::isFirstPlay = true;  // left over from a stage
    Follow({"BtnRace", "BtnPvp5", "/League1"});
    EXPECT_FALSE(Game::isFirstPlay);
}

/// A screen that covers the lobby hides its buildings.
TEST_F(LobbyTest, TheBuildingsGrowAgainAfterTheCollection) {
    SkipLessons();
    Enter(LobbySceneType::Home);
    ASSERT_TRUE(visitor.EnterLobby());
    const engine::SceneObject& shop = *world.Find("P_a00_Btn_Shop");
    Follow({"Center/BtnCharacter"});
    EXPECT_FALSE(shop.IsActive());
    visitor.Back();
    float smallest = 1;
    for (int frame = 0; frame < 60; ++frame) {
        visitor.Step();
        smallest = std::min(smallest, shop.LocalScale().y);
    }
    EXPECT_TRUE(shop.IsActive());
    EXPECT_LT(smallest, 0.5f);
}

/// A 3D button is marked as long as something new waits behind it.
TEST_F(LobbyTest, TheCupIsMarkedUntilTheLastPrizeIsTaken) {
    SkipLessons();
    Enter(LobbySceneType::Home);
    ASSERT_TRUE(visitor.EnterLobby());
    const auto isMarked = [] { return world.FindComponent<AchievementObjButton>()->Owner().Child("Show_New")->IsSelfActive(); };
    std::vector<int> won;
    GSApi::impl->GetQuestProgress(
        DRequestParam("cq", "1"),
        [&](const engine::JsonValue& reply) {
            for (const engine::JsonValue& quest : reply["items"].Items())
                if (quest["status"].Int() == int(TYPE_QUEST_STATUS::clear)) won.push_back(quest["id"].Int());
        },
        nullptr);
    visitor.WaitUntilFree();
    ASSERT_FALSE(won.empty());
    for (const int quest : won) {
        EXPECT_TRUE(isMarked());
        GSApi::impl->ClaimQuestRewards(DRequestParam("quest", quest), nullptr, nullptr);
        visitor.WaitUntilFree();
    }
    EXPECT_FALSE(isMarked());
}

/// Both games need a map that is not shipped and must be downloaded.
TEST_F(LobbyTest, AGameWhoseMapCannotBeHadLeadsBackToTheTitle) {
    SkipLessons();
    const std::initializer_list<const char*> games[]{{"BtnStage", "BaseModel2"}, {"BtnRace", "BtnPvp5", "/League1"}};
    for (const auto& steps : games) {
        Enter(LobbySceneType::Home);
        ASSERT_TRUE(visitor.EnterLobby());
        Follow(steps);
        server.faults.Order(server::Fault::missing, "/maps/", 100);
        visitor.Press("/Start");
        visitor.WaitUntilFree(5);
        ASSERT_TRUE(visitor.Press("/No")) << "asked whether to try once more, on " << Visitor::Screen();
        server.faults.Clear();
        ASSERT_TRUE(visitor.EnterLobby());
        Follow(steps);
        Follow({"/Start"});
        EXPECT_TRUE(Visitor::IsDriving()) << Visitor::Screen();
    }
}

}  // namespace pimlo
