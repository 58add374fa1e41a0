/*
 * Builds a complete game and its local server inside the test process and lets a seeded random
 * generator choose what the player does. The test starts at one of three places, BeCareless()
 * performs 60 random acts, and ComesHome() then turns the faults off and allows up to 300 rounds
 * to reach the lobby. Touches go through Visitor and driving through AutoPlayer, while the server
 * answers from its own thread. Note() collects what was done in `story`, which is printed if the
 * test fails.
 */
#include <gtest/gtest.h>
#include <unistd.h>
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <random>
#include <thread>
#include "../Places.h"
#include "../Services.h"
#include "app/House.h"
#include "app/autoplay/AutoPlayer.h"
#include "app/autoplay/Visitor.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/tables/SQLiteManager.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "localserver/web/GameServer.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::world;

/// Plays the whole game from the first scene on with random input: presses any button, drives badly and leaves the app for a while, with a
/// server that fails now and then. In the end the player must be able to return to the lobby.
struct CarelessPlayerTest : testing::TestWithParam<int> {
    CarelessPlayerTest() {
        engine::Files::Open(folder, BuildFolder() + "/content");
        engine::Preferences::Open();
        engine::Screen::width = 1280, engine::Screen::height = 720;
        EncryptedPlayerPrefs::SetString("Setting.language", "en");
        // The members are initialised before this body runs, so the server has its port by now.
        // The address has to be in the environment before the game looks for it.
        setenv("PIMLO_SERVER", address.c_str(), 1);
        ShortRoad::wantedStage = ShortRoad::NONE;
        House::Open();
    }
    ~CarelessPlayerTest() override {
        PopupControl::CloseErrorPopups();
        world.Clear();
        // join() waits for server.Run() to return, so Stop() has to come first. Destroying a
        // thread that wasn't joined would end the whole test program.
        server.Stop();
        thread.join();
        SQLiteManager::instance().Dispose();
        ResetServices();
        ShortRoad::wantedStage = 0;
        Game::isReady = Game::isPaused = false;
        unsetenv("PIMLO_SERVER");
        std::filesystem::remove_all(folder);
        std::filesystem::remove(folder + "-players");
    }

    // `to` is excluded and must be above `from`, since an empty range would divide by zero.
    // Draw(0, 100) gives 0 to 99, so Chance(30) is true for the 30 values 0 to 29.
    int Draw(int from, int to) { return from + int(chance() % unsigned(to - from)); }
    bool Chance(int ofHundred) { return Draw(0, 100) < ofHundred; }
    void Note(const std::string& what) { story += Visitor::Screen() + ": " + what + "\n"; }

    /// The message about maintenance ends the program. Whoever plays on has to start it again.
    void StartAgainIfEnded() {
        if (!engine::Application::IsQuitting()) return;
        // Takes back the request to quit; otherwise the next act would start the game again.
        engine::Application::Quit(false);
        Note("has ended the program, and starts it again");
        PopupControl::CloseErrorPopups();
        G::API_HOST.clear();
        world.LoadScene("Splash");
        visitor.WaitUntilFree();
    }
    /// Presses a random button, preferably one that leads to a run. Leaves out those that quit, sign out or change the language.
    bool PressAnything() {
        std::vector<Visitor::Place> places = Visitor::Places(), toRuns;
        const auto names = [](const Visitor::Place& place, std::initializer_list<std::string_view> words) {
            return std::ranges::any_of(words, [&](std::string_view word) { return place.name.find(word) != std::string::npos; });
        };
        // Removed before toRuns is filled, so that neither list offers these buttons.
        std::erase_if(places, [&](const auto& place) { return names(place, {"Unregist", "Logout", "PanelExitApp", "/Languages/"}); });
        std::ranges::copy_if(places, std::back_inserter(toRuns), [&](const auto& place) {
            return names(place, {"/Play", "/Start", "/Retry", "/Next", "BaseModel", "/Go"});
        });
        if (places.empty()) return false;
        // One such button among ten is pressed in 70% of cases plus a tenth of the other 30%, so
        // in 73%. If there is none, Chance() isn't called and draws no number.
        const auto& choice = !toRuns.empty() && Chance(70) ? toRuns : places;
        const Visitor::Place& place = choice[std::size_t(Draw(0, int(choice.size())))];
        // Noted before the tap, because the tap may change the screen whose name goes into the
        // story.
        Note(place.name);
        visitor.Tap(place.pixel);
        return true;
    }
    // Stops when the run ends, and at once if there is none, so callers may ask for more frames
    // than a run lasts.
    void Drive(int frames) {
        for (; frames > 0 && Visitor::IsDriving(); --frames) {
            player.Play();
            visitor.Step();
        }
    }
    void GoAway() {
        constexpr float times[]{1, 20, 320, 620};  // seconds; 320 is too long for a run, 620 for any scene
        // In 30% of cases all four times are possible, otherwise just 1 and 20, so an absence of
        // 320 or 620 seconds comes up in 15% of cases.
        const float seconds = times[Draw(0, Chance(30) ? 4 : 2)];
        Note("away for " + std::to_string(int(seconds)));
        world.SetPaused(true);
        // The time passes in four long frames: 620 seconds arrive as 155 at a time.
        for (int i = 0; i < 4; ++i) world.Frame(seconds / 4);
        world.SetPaused(false);
    }
    void FailOnce() {
        using enum server::Fault;
        constexpr server::Fault faults[]{dropped,    unheard,      cut,       empty,   page,    foreign, garbled, broken,
                                         wrongValue, unauthorized, forbidden, missing, failing, refused, kicked};
        const server::Fault fault = faults[Draw(0, int(std::size(faults)))];
        const int times = Chance(70) ? 1 : 3;
        Note("server: " + std::string(engine::EnumName(fault)) + " " + std::to_string(times));
        server.faults.Order(fault, "", times);
    }
    void BeCareless() {
        for (int act = 0; act < 60; ++act) {
            StartAgainIfEnded();
            const int what = Draw(0, 100);
            // The limits add up: 9% faults, 9% absences, 7% back, 25% driving and 50% buttons.
            // With no popup open, 18 to 24 fall through to driving, which then gets 32%.
            if (what < 9)
                FailOnce();
            else if (what < 18)
                GoAway();
            else if (what < 25 && !PopupControl::Empty())
                Note("back"), visitor.Back();
            else if (what < 50)
                Drive(Draw(10, 900));
            else
                PressAnything();
            // Leaves 0 to 29 steps between acts, or 0 to 199 in 30% of cases, so that some acts
            // interrupt a change of scene and others find it finished.
            visitor.Step(Draw(0, Chance(30) ? 200 : 30));
        }
    }
    /// Whether touches alone lead back to the lobby once the server answers again.
    bool ComesHome() {
        server.faults.Clear();
        for (int act = 0; act < 300; ++act) {
            StartAgainIfEnded();
            const auto isAsked = [] { return PopupControl::GetTopErrorPopup() != nullptr; };
            // An error popup or a run counts as ready even if the wait fails, since the player can
            // act on both. The popup is checked again at the end because it may have appeared
            // during the wait.
            const bool isReady = isAsked() || visitor.WaitUntilFree(60) || Visitor::IsDriving() || isAsked();
            if (!isReady) return Note("waits for ever"), false;
            const std::string screen = Visitor::Screen();
            if (screen.starts_with("Lobby_")) return true;
            // The 18,000 frames are an upper bound, five minutes at 60 a second. On the exit panel
            // the back button is used without a draw, because PressAnything() leaves that panel's
            // buttons out.
            if (Visitor::IsDriving() && screen.starts_with("PanelGameUi"))
                Drive(5 * 60 * 60);
            else if (!isAsked() && !PopupControl::Empty() && (screen == "PanelExitApp" || Chance(50)))
                Note("back"), visitor.Back();
            else if (!PressAnything())
                Note("waits");
            visitor.Step(60);
        }
        return false;
    }

    // The order of these members matters: the server needs the folder, the address needs the port
    // from Start(), and the thread runs the server after that.
    const std::string folder = testing::TempDir() + "careless-" + std::to_string(getpid());
    server::GameServer server{{folder + "-players", BuildFolder() + "/content", 0, GetParam() % 3 == 0 ? "" : "middle"}};
    const std::string address = "http://127.0.0.1:" + std::to_string(server.Start());
    std::thread thread{[this] { server.Run(); }};
    Visitor visitor;
    AutoPlayer player;
    std::mt19937 chance{unsigned(GetParam())};
    std::string story;
};

TEST_P(CarelessPlayerTest, ComesHomeInTheEnd) {
    world.LoadScene("Splash");
    visitor.WaitUntilFree();
    // Seed 0 stays where the first scene leads, 1 goes on to the lobby, and 2 and 3 continue to a
    // stage. As every third seed is a new player, 3 tries the stage without the progress of
    // "middle".
    if (GetParam() % 4) visitor.EnterLobby();
    if (GetParam() % 4 > 1) {
        G::openStageReadyPopup = G::isAdvRetry = true;  // the lobby opens the start panel of a stage
        SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
    }
    visitor.WaitUntilFree();
    BeCareless();
    EXPECT_TRUE(ComesHome()) << story << "at " << Visitor::Screen();
}

/// Number of random games; set the environment variable ROUNDS for more.
static int Rounds() { return std::getenv("ROUNDS") ? std::atoi(std::getenv("ROUNDS")) : 6; }
// The number of a test is also its seed, so a higher ROUNDS adds games and keeps the earlier
// seeds.
INSTANTIATE_TEST_SUITE_P(Rounds, CarelessPlayerTest, testing::Range(0, Rounds()));

}  // namespace pimlo
