/*
 * Plays the way from the title to a stage, the lobby or an error, with simulated touches and a
 * local web server on a thread of its own. A test chooses the kind of account with Serve, signs in
 * with Begin and lets Await run frames until the wanted scene, panel or record is there. The game
 * finds the server through an environment variable, and faults ordered from the server show how
 * the game takes bad answers. Preferences and records outlive a scene, so loading the title again
 * within a test plays a player who comes back.
 */
#include <gtest/gtest.h>
#include <unistd.h>
#include <cstdlib>
#include <filesystem>
#include <thread>
#include "../EnumNames.h"
#include "../Places.h"
#include "../Services.h"
#include "app/House.h"
#include "app/StandIns.h"
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/config/CDSettings.h"
#include "core/services/DeviceService.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/storage/UserStorage.h"
#include "data/tables/SQLiteManager.h"
#include "engine/draw/Camera.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/TextTable.h"
#include "engine/web/WebRequest.h"
#include "localserver/web/GameServer.h"
#include "net/DRequestParam.h"
#include "net/SocialControl.h"
#include "net/account/GSLogin.h"
#include "net/account/GSSocialLogin.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "startup/login/PanelLogin.h"
#include "startup/login/PanelSelectAccount.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/PopupControl.h"
#include "ui/notices/CommonErrorPanel.h"
#include "ui/notices/CommonNotificationGame.h"

namespace pimlo {

using engine::SceneObject;
using engine::Touch;
using engine::world;

/// Loads the title as the game does, with the local server and simulated touches.
struct WayIn : testing::Test {
    WayIn() {
        engine::Files::Open(folder, BuildFolder() + "/content");
        engine::Preferences::Open();
        engine::Screen::width = 1280, engine::Screen::height = 720;
        // With a language set in advance the title doesn't ask for one. The test of that question
        // empties the setting again before it loads the title.
        EncryptedPlayerPrefs::SetString("Setting.language", "en");
        ShortRoad::wantedStage = ShortRoad::NONE;  // the shortcut signs in without starting a stage
        House::Open();
    }
    ~WayIn() override {
        PopupControl::CloseErrorPopups();
        world.Clear();
        Stop();
        SQLiteManager::instance().Dispose();
        world.Clear();
        ResetServices();
        ShortRoad::wantedStage = 0;
        // The environment belongs to the whole process, so a country or an address from one test
        // would otherwise reach the next.
        unsetenv("PIMLO_COUNTRY");
        unsetenv("PIMLO_SERVER");
        std::filesystem::remove_all(folder);
    }

    /// Starts the local server. `service` is "", "maintenance", "outdated" or "news".
    void Serve(const std::string& beginner, const std::string& service = "") {
        // Only one server runs at a time. The folder of the players stays the same, so accounts
        // made with one server are still known to the next.
        Stop();
        server = std::make_unique<server::GameServer>(
            server::GameServer::Options{folder + "/players", BuildFolder() + "/content", 0, beginner, service});
        // Start returns the port and is called before the thread begins, so the address is
        // complete before the game or Post needs it.
        address = "http://127.0.0.1:" + std::to_string(server->Start());
        thread = std::thread([this] { server->Run(); });
        setenv("PIMLO_SERVER", address.c_str(), 1);
    }
    void Stop() {
        if (!server) return;
        server->Stop();
        // The thread uses the server until Run returns, so the server may be deleted only after
        // the join. Destroying or replacing a thread that has not been joined would end the
        // program.
        thread.join();
        server.reset();
    }
    void Post(const char* page, engine::WebForm form) {
        auto request = engine::WebRequest::Post(address + page, form);
        // Waits for the answer, so a fault ordered this way is in place before the game sends its
        // next request.
        engine::WebRequest::PollToEnd();
        ASSERT_EQ(request->Error(), "");
    }

    /// Runs frames until a condition holds, for 90 seconds of game time at most. False if it never did.
    template <class IsSo>
    static bool Await(IsSo isSo) {
        // 90 * 60 frames of a sixtieth of a second make the 90 seconds. The condition is asked
        // before each frame, so if it holds from the start, no frame runs at all.
        for (int frame = 0; frame < 90 * 60 && !isSo(); frame++) {
            world.Frame(1 / 60.f);
            // Requests are brought to their end after each frame. The limit thus counts frames and
            // doesn't depend on how long the server really takes.
            engine::WebRequest::PollToEnd();
        }
        // Asks again because the condition may have come true in the very last frame. A condition
        // that also does something, such as pressing OK, therefore runs once more than the loop
        // shows.
        return isSo();
    }
    static bool AwaitPanel(TYPE_POPUP type) {
        return Await([type] {
            const BasePanel* top = PopupControl::GetTopPopup();
            // Being on top is not enough. The panel must have finished its movement, and neither
            // loading nor a block may be in the way, or a tap that follows could miss it.
            return top && top->popupType == type && top->IsTweenCompleted() && !PopupControl::IsLoading() && !PopupControl::IsBlockOpened();
        });
    }
    static bool AwaitScene(const char* name) {
        return Await([name] { return world.ActiveScene() == name; });
    }
    // Searches depth first and returns the first active part with this name, or null. An inactive
    // part of that name is passed over, but its children are still searched.
    static SceneObject* Part(SceneObject& within, std::string_view name) {
        if (within.name == name && within.IsActive()) return &within;
        for (SceneObject& child : within.Children())
            if (SceneObject* found = Part(child, name)) return found;
        return nullptr;
    }
    // Needs an open panel, so a test waits with AwaitPanel before it looks for a part or taps one.
    static SceneObject* Shown(std::string_view name) { return Part(PopupControl::GetTopPopup()->Owner(), name); }
    static std::string Says(std::string_view name) { return Shown(name)->GetBelow<engine::Label>()->Text(); }

    /// Taps the middle of a part of the topmost panel.
    static void Tap(std::string_view name) {
        SceneObject* part = Shown(name);
        ASSERT_TRUE(part) << name;
        // The part's position is in the world of the UI camera and a touch is in screen points,
        // hence the conversion.
        const engine::Vec3 at = engine::Camera::ForUi()->WorldToScreen(part->Position());
        // Pressing and releasing get a frame each, so the panel sees them one after the other, as
        // with a real finger.
        for (const Touch::Phase phase : {Touch::Pressed, Touch::Released}) {
            engine::Input::Add({0, phase, at.x, at.y});
            world.Frame(1 / 60.f);
        }
    }
    // Returns right after the tap, so the caller has to wait for what follows. A failed ASSERT in
    // here leaves only this helper. The test itself goes on and then usually fails at its own
    // wait.
    static void Begin() {
        world.LoadScene("Title");
        ASSERT_TRUE(AwaitPanel(TYPE_POPUP::login));
        Tap("Start");
    }
    /// Signs in to the friends' network at the title. Returns the player's id there, or "" if there is none.
    static std::string BringFriends() {
        world.LoadScene("Title");
        if (!AwaitPanel(TYPE_POPUP::login)) return "";
        Tap("Friend");
        const auto id = [] { return SocialControl::GetPlatformID(SocialServiceType::Friend); };
        // The result of Await is not needed: if the sign-in never succeeds, the id is still empty,
        // and that is what the callers check.
        Await([&] { return !id().empty(); });
        return id();
    }

    const std::string folder = testing::TempDir() + "way-in-" + std::to_string(getpid());
    std::string address;
    std::unique_ptr<server::GameServer> server;
    std::thread thread;
};

TEST_F(WayIn, IsOneTap) {
    Serve("");
    Begin();
    EXPECT_TRUE(AwaitScene("GameAdventure")) << "somebody new drives at once";
    const std::string uid = G::ME->uid;
    EXPECT_TRUE(G::isFirstAccessRegist);
    // Server and device are the same as before, so the account made by the first tap is found
    // again. That is why the lobby opens this time, with the same uid.
    Begin();
    EXPECT_TRUE(AwaitScene("Lobby")) << "whoever comes back is in the lobby";
    EXPECT_EQ(G::ME->uid, uid);
}

TEST_F(WayIn, TellsWhoWasAwayForTooLongWhyTheTitleIsHere) {
    Serve("returning");
    Begin();
    ASSERT_TRUE(AwaitScene("Lobby"));
    world.SetPaused(true);
    // No frame runs during the pause; only the clock moves on, by a second more than ten minutes.
    // Coming back after that leads to the title.
    world.realTime += 601;
    world.SetPaused(false);
    ASSERT_TRUE(AwaitScene("Title"));
    EXPECT_TRUE(Await([] {
        // The notice may appear some frames after the scene, so it is looked up again in each
        // frame, and until then the condition is simply false.
        auto* notice = world.FindComponent<CommonNotificationGame>();
        SceneObject* words = notice ? Part(notice->Owner(), "Words") : nullptr;
        return words && words->Get<engine::Label>()->Text() == engine::TextTable::Get("@AD_0316");
    }));
}

TEST_F(WayIn, TheServerHearsOfAPauseWhenItBegins) {
    Serve("returning");
    Begin();
    ASSERT_TRUE(AwaitScene("Lobby"));
    world.realTime += 30;  // right after another request it needs no message
    // The fault is used as a trap: it is ordered for a single ping, and the first one to ask takes
    // it. If Next finds none afterwards, the game's ping has already been there.
    server->faults.Order(server::Fault::failing, "ping", 1);
    // No frame runs between this and the check, so the message must leave as soon as the pause
    // begins and can't wait for the next update.
    world.SetPaused(true);
    engine::WebRequest::PollToEnd();
    EXPECT_EQ(server->faults.Next("/api/ping.php"), server::Fault::none) << "the ordered fault is still there: nothing has come";
    world.SetPaused(false);
}

TEST_F(WayIn, BeginsWithALanguageOnceAndForAll) {
    EncryptedPlayerPrefs::SetString("Setting.language", "");
    Serve("");
    world.LoadScene("Title");
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::LanguageSelection));
    // The back key gets a second's worth of frames to take effect, and the panel must still be on
    // top afterwards.
    engine::Input::Add(engine::Key::Back);
    for (int frame = 0; frame < 60; frame++) world.Frame(1 / 60.f);
    ASSERT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::LanguageSelection) << "there is no way round it";
    Tap("01");
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::login));
    EXPECT_EQ(UserStorage::Setting::GetCurLanguage(), "ko");
}

/// An account that can't play now: the panel that tells so, what is pressed, and whether the player then gets in.
struct State {
    const char* who;
    TYPE_POPUP panel;
    const char* press;  // name of a button; "" waits until the suspension is over
    bool isLifted;
};
// GoogleTest finds this function through the namespace of State, so it has to stay next to it.
// Without it a failed case would be printed as bytes.
void PrintTo(const State& state, std::ostream* out) { *out << state.who << ", " << (*state.press ? state.press : "waits"); }
// WayIn already is a testing::Test, so only the interface for the parameter is added.
// TestWithParam would bring in a second Test base.
struct AccountStates : WayIn, testing::WithParamInterface<State> {};

TEST_P(AccountStates, HaveAWayOut) {
    const State& state = GetParam();
    Serve(state.who);
    Begin();
    ASSERT_TRUE(AwaitPanel(state.panel));
    *state.press ? Tap(state.press) : server->PassTime(100);
    // A lifted state leads on to the lobby without another tap on Start. In the other cases the
    // login panel is back and nobody is signed in.
    if (state.isLifted) {
        EXPECT_TRUE(AwaitScene("Lobby"));
        EXPECT_TRUE(GSLogin::impl->isLoggedIn);
    } else {
        EXPECT_TRUE(AwaitPanel(TYPE_POPUP::login)) << "and may try again";
        EXPECT_FALSE(GSLogin::impl->isLoggedIn);
    }
}
// Leaving and sleeping are listed twice because their panels have two ways out: Cancel lets the
// player in, Close leads back to the login.
INSTANTIATE_TEST_SUITE_P(
    Table, AccountStates,
    testing::Values(State{"leaving", TYPE_POPUP::loginUnregist, "Cancel", true},
                    State{"leaving", TYPE_POPUP::loginUnregist, "Close", false}, State{"sleeping", TYPE_POPUP::loginSleep, "Cancel", true},
                    State{"sleeping", TYPE_POPUP::loginSleep, "Close", false}, State{"banned", TYPE_POPUP::loginBan, "Close", false},
                    State{"suspended", TYPE_POPUP::loginSanctionP, "", true}, State{"barred", TYPE_POPUP::loginSanctionE, "Close", false}));

TEST_F(WayIn, WakesAnAccountThatFriendsAreJoining) {
    Serve("leaving");
    ASSERT_NE(BringFriends(), "");
    // BringFriends has left the login panel open, so Start can be tapped directly. Begin would
    // load the title anew.
    Tap("Start");
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::loginUnregist));
    Tap("Cancel");
    EXPECT_TRUE(AwaitScene("Lobby"));
}

TEST_F(WayIn, IsClosedDuringMaintenanceAndBeforeAnUpdate) {
    for (const auto& [service, kind] : {std::pair{"maintenance", TYPE_ERROR_MSG::maintenance}, {"outdated", TYPE_ERROR_MSG::store}}) {
        Serve("", service);
        // The host is kept in static state. Without clearing it the second round could go on with
        // what it learned from the first server, which is gone by then.
        G::API_HOST.clear();
        world.LoadScene("Title");
        EXPECT_TRUE(Await([] { return PopupControl::GetTopErrorPopup(); }));
        EXPECT_EQ(PopupControl::GetTopErrorPopup()->currErrorType, kind);
        PopupControl::CloseErrorPopups();
        world.Clear();
    }
}

TEST_F(WayIn, BringsNewTablesAndTexts) {
    std::string old = engine::Files::ReadShipped("l10n").value();
    // The old text is the shipped one with a single entry changed. The six characters are @OK, a
    // tab and OK. If they were not found, replace would throw and the test would fail here.
    old.replace(old.find("@OK\tOK"), 6, "@OK\tAn old word");
    engine::Files::Write("l10n", old);
    Serve("returning", "news");
    world.LoadScene("Title");
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::login));
    EXPECT_EQ(engine::TextTable::Get("@OK"), "OK") << "without another start";
    // Both versions are 0 before the first update, as the test of failing updates shows. A 1 means
    // that the update was not just fetched but also noted as done.
    EXPECT_EQ(UserStorage::Setting::dataVersion, 1);
    EXPECT_EQ(UserStorage::Setting::l10nVersion, 1);
    EXPECT_TRUE(SQLiteManager::instance().connected());
}

TEST_F(WayIn, ShowsAFullBarWithoutFetchingAFilmAgain) {
    MovieInfo& film = CDSettings::config().cutSceneMovie;
    // Puts the new film in place and keeps the usual one in a single step. The configuration
    // outlives the test, so the last line puts it back.
    const MovieInfo usual = std::exchange(film, {.overrided = true, .filename = "cutscene.movie", .embeded = false});
    Serve("returning");
    world.LoadScene("Title");
    float bar = 0;
    ASSERT_TRUE(Await([&] {
        const BasePanel* top = PopupControl::GetTopPopup();
        // The update panel is gone by the time the login opens, so its value is noted in each
        // frame while it is on top. The last value noted has to be 1. If the panel never came, the
        // bar would stay at 0 and the check would fail.
        if (top && top->popupType == TYPE_POPUP::update) bar = Shown("Track")->Get<engine::ProgressBar>()->Value();
        return top && top->popupType == TYPE_POPUP::login;
    }));
    EXPECT_EQ(bar, 1);
    film = usual;
}

/// If an update of tables and texts fails, the old ones stay in use and the next start asks again.
TEST_F(WayIn, KeepsWhatItHasWhenAnUpdateFails) {
    for (const char* fault : {"cut", "dropped", "page", "empty", "missing", "garbled"}) {
        SCOPED_TRACE(fault);
        Serve("returning", "news");
        // Both downloads get the fault, so that neither of the two versions checked below can
        // rise.
        for (const char* file : {"cdn/ldb", "cdn/loc"}) {
            engine::WebForm order;
            order.Add("fault", fault);
            order.Add("address", file);
            Post("/faults", order);
        }
        G::API_HOST.clear();
        world.LoadScene("Title");
        ASSERT_TRUE(Await([] {
            // An error covers the way to the login, so OK is pressed as often as one appears. The
            // wait ends only when the login panel has come to rest.
            if (CommonErrorPanel* panel = PopupControl::GetTopErrorPopup()) panel->OnClick_OK();
            const BasePanel* top = PopupControl::GetTopPopup();
            return top && top->popupType == TYPE_POPUP::login && top->IsTweenCompleted();
        }));
        EXPECT_EQ(UserStorage::Setting::dataVersion, 0);
        EXPECT_EQ(UserStorage::Setting::l10nVersion, 0);
        EXPECT_TRUE(SQLiteManager::instance().connected());
        EXPECT_EQ(engine::TextTable::Get("@OK"), "OK");
        world.Clear();
    }
}

/// The player's friends' network is also connected to somebody else's account, so there are two accounts to choose from.
TEST_F(WayIn, AsksWhichOfSeveralAccounts) {
    Serve("");
    Begin();
    ASSERT_TRUE(AwaitScene("GameAdventure"));
    const std::string first = G::ME->uid;
    const std::string friends = BringFriends();
    ASSERT_NE(friends, "");
    // Another device signs in with the same friends.
    engine::WebForm other;
    // Written by hand in the form of a sign-in. The friends' id stands in it twice, next to the 4
    // that is also PF_TYPE after signing in to that network. The uid is empty, as this device has
    // no account yet.
    other.Add("_p", ConvertUtil::Encode("ccv=1&cui=@@@@@@@@@@4@" + friends + "@@&uid=&ps=@|@4|" + friends + "&aid=-1&name=Other"));
    other.Add("ZRI", "1");
    Post("/api/init.php", other);
    Tap("Start");
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::selectAccount));
    EXPECT_EQ(PopupControl::GetTopPopup()->Owner().GetAllBelow<ItemAccount>().size(), 2u);
    // The last of the two accounts is the one of the other device, so the uid afterwards must
    // differ from the first.
    PopupControl::GetTopPopup()->Owner().GetAllBelow<ItemAccount>().back()->OnClick_Select();
    EXPECT_TRUE(Await([] { return GSLogin::impl->isLoggedIn; }));
    EXPECT_NE(G::ME->uid, first);
}

/// The connection is lost while the lobby still has rewards to show. Then somebody else signs in, who must not see them. They are still
/// there when the first player comes back.
TEST_F(WayIn, ShowsNobodyTheRewardsOfTheLastPlayer) {
    Serve("middle");
    Begin();
    // Waits for the record and not for a scene, so the server is exchanged while the reward is
    // still waiting to be shown.
    ASSERT_TRUE(Await([] { return G::monthlyReward != nullptr; }));
    UserStorage::Game::leaguePlay = true;
    const std::string first = G::ME->uid, device = engine::Preferences::GetString(DeviceService::UNIQUE_ID);

    Serve("returning");
    // A guest is known by the id of the device, so another id makes another player. SocialControl
    // keeps what it has learned in static state and has to be reset to take up the new id.
    engine::Preferences::SetString(DeviceService::UNIQUE_ID, "another device");
    SocialControl::Reset();
    Begin();
    ASSERT_TRUE(Await([] { return GSLogin::impl->isLoggedIn; }));
    EXPECT_NE(G::ME->uid, first);
    EXPECT_FALSE(G::monthlyReward);

    // With the old id the first player is found again, since both servers use the same folder of
    // players.
    engine::Preferences::SetString(DeviceService::UNIQUE_ID, device);
    SocialControl::Reset();
    Begin();
    ASSERT_TRUE(Await([] { return G::leagueRewardOpen; })) << "the result of the last week's league";
    EXPECT_EQ(G::ME->uid, first);
}

/// Signing in to the friends' network and out again during the game doesn't change the account.
TEST_F(WayIn, MayBringFriendsLater) {
    Serve("returning");
    Begin();
    ASSERT_TRUE(AwaitScene("Lobby"));
    const std::string uid = G::ME->uid;
    // Counts the callbacks of both calls: 1 after signing in and 2 after signing out. Each wait
    // also fails if a callback came twice.
    int told = 0;
    GSSocialLogin::impl->LogInFriendSocial([&] { told++; });
    ASSERT_TRUE(Await([&] { return told == 1; }));
    EXPECT_EQ(G::ME->uid, uid);
    EXPECT_EQ(DRequestDefaultParam::PF_TYPE, "4");
    EXPECT_GT(G::FRIENDS->GetPlatformUsers().size(), 10u) << "who could be invited";
    bool isSent = false;
    SocialControl::SendMessage_Invite({"F-530"}, [&](bool success) { isSent = success; });
    EXPECT_TRUE(Await([&] { return isSent; }));
    GSSocialLogin::impl->LogOutFriendSocial([&] { told++; });
    ASSERT_TRUE(Await([&] { return told == 2; }));
    EXPECT_TRUE(G::FRIENDS->users.empty());
}

/// If the friends' network does not answer at the next start, the player stays signed in there.
TEST_F(WayIn, KeepsFriendsWhoseNetworkIsSilent) {
    Serve("returning");
    const std::string friends = BringFriends();
    ASSERT_NE(friends, "");
    Tap("Start");
    ASSERT_TRUE(AwaitScene("Lobby"));
    const std::string uid = G::ME->uid;
    StandIns::Open();
    engine::WebForm order;
    order.Add("fault", "failing");
    order.Add("address", "social/me");
    order.Add("times", "-1");
    Post("/faults", order);
    Begin();
    ASSERT_TRUE(AwaitScene("Lobby"));
    EXPECT_EQ(G::ME->uid, uid);
    // The id is checked in both places: where the game looks it up and among the default
    // parameters that go with its requests.
    EXPECT_EQ(SocialControl::GetPlatformID(SocialServiceType::Friend), friends);
    EXPECT_EQ(DRequestDefaultParam::PF_FRIEND_ID, friends);
}

TEST_F(WayIn, EndsForWhoeverDeletesTheAccount) {
    CDSettings::config().disableStageTutorial = true;
    Serve("returning");
    Begin();
    ASSERT_TRUE(AwaitScene("Lobby"));
    for (int calm = 0, frame = 0; calm < 90 && frame < 3600; calm++, frame++) {  // closes the news, which come first
        world.Frame(1 / 60.f);
        engine::WebRequest::PollToEnd();
        BasePanel* news = PopupControl::GetTopPopup();
        if (news) news->Close();
        // The loop counts quiet frames in a row, and a panel or loading starts the count again. It
        // ends after about a second and a half of quiet, or after 3600 frames, which is a minute,
        // so that endless news can't hold up the test.
        if (news || PopupControl::IsLoading()) calm = 0;
    }
    PopupControl::OpenPopup(TYPE_POPUP::unregist);
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::unregist));
    Tap("Yes");
    ASSERT_TRUE(AwaitScene("Title"));
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::login));
    // The account is not gone at once. Signing in again leads to the same panel as for an account
    // in the state "leaving".
    Tap("Start");
    EXPECT_TRUE(AwaitPanel(TYPE_POPUP::loginUnregist)) << "and may still come back";
}

TEST_F(WayIn, TellsWhoeverWasSignedInElsewhere) {
    Serve("returning");
    engine::WebForm order;
    order.Add("fault", "kicked");
    order.Add("address", "init.php");
    Post("/faults", order);
    Begin();
    ASSERT_TRUE(Await([] { return PopupControl::GetTopErrorPopup(); }));
    // Tap searches the panel from GetTopPopup, while errors are asked for with GetTopErrorPopup.
    // Their button is therefore pressed by calling its method.
    PopupControl::GetTopErrorPopup()->OnClick_OK();
    EXPECT_TRUE(AwaitScene("Splash"));
}

TEST_F(WayIn, TakesNothingAwayForAnAnswerThatNobodyCanRead) {
    Serve("returning");
    Begin();
    ASSERT_TRUE(AwaitScene("Lobby"));
    UserStorage::SetKey_Tutorial("learned");
    // The first two answers can't be read and must leave the saved key alone. "refused" is an
    // answer the game does understand, and it removes the key. It has to come last, because the
    // other rounds need the key to be still there.
    for (const auto& [fault, isKept] : {std::pair{"page", true}, {"garbled", true}, {"refused", false}}) {
        SCOPED_TRACE(fault);
        engine::WebForm order;
        order.Add("fault", fault);
        order.Add("address", "init.php");
        Post("/faults", order);
        Begin();
        ASSERT_TRUE(Await([] { return PopupControl::GetTopErrorPopup(); }));
        PopupControl::GetTopErrorPopup()->OnClick_OK();
        ASSERT_TRUE(AwaitScene("Splash"));
        EXPECT_EQ(UserStorage::HasKey_Tutorial("learned"), isKept);
    }
}

TEST_F(WayIn, BeginsWithAgreementsInKoreaOnce) {
    setenv("PIMLO_COUNTRY", "KR", 1);
    // The country is read after the variable is set and before the title loads, since the title's
    // first panel depends on it.
    DeviceService::impl->GetCountryCode(true);
    Serve("");
    world.LoadScene("Title");
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::agreement));
    // Looks for the check box within the named row, as each row has a part called Check.
    const auto flip = [](const char* text) { Part(*Shown(text), "Check")->Get<engine::CheckBox>()->Switch(); };
    // Tries each agreement alone and takes the tick away again, so that the next round and the
    // final one begin with empty boxes.
    for (const char* text : {"Terms", "Privacy"}) {
        flip(text);
        Tap("Go");
        for (int frame = 0; frame < 10; frame++) world.Frame(1 / 60.f);  // the next panel takes some frames to open
        ASSERT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::agreement) << text << " alone are not enough";
        flip(text);
    }
    flip("Terms");
    flip("Privacy");
    Tap("Go");
    ASSERT_TRUE(AwaitPanel(TYPE_POPUP::login));
    Tap("Start");
    ASSERT_TRUE(AwaitScene("GameAdventure"));
    world.LoadScene("Title");
    EXPECT_TRUE(AwaitPanel(TYPE_POPUP::login)) << "without asking again";
}

}  // namespace pimlo
