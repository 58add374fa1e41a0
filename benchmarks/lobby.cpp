/*
 * Plays the real game in a window against its own server in the same process, and measures how
 * long a turn to another world of the lobby can hold up a frame. The server runs on a thread of
 * its own, and the environment variable PIMLO_SERVER holds its address. A visitor presses the
 * buttons while WatchLongest() times the frames. The results that matter are the counters named
 * after the buttons, not the time of the iteration.
 */
#include <benchmark/benchmark.h>
#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>
#include "Content.h"
#include "app/House.h"
#include "app/autoplay/Visitor.h"
#include "core/config/CDSettings.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/texts/LanguageSettings.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Files.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/web/WebRequest.h"
#include "localserver/web/GameServer.h"

using engine::Renderer;
using engine::world;

namespace {

double Milliseconds(std::chrono::steady_clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

/// Presses a button and returns the longest frame of the next two seconds, in milliseconds.
double WatchLongest(pimlo::Visitor& visitor, const char* place) {
    visitor.WaitUntilFree();
    double longest = 0;
    visitor.Press(place);
    for (int frame = 0; frame < 120; frame++) {
        const auto start = std::chrono::steady_clock::now();
        world.Frame(1 / 60.f);
        Renderer::Finish();
        longest = std::max(longest, Milliseconds(std::chrono::steady_clock::now() - start));
        // Runs after the time is taken, so waiting for web replies doesn't count towards a frame.
        engine::WebRequest::PollToEnd();
    }
    return longest;
}

}  // namespace

/// Turns to each of the lobby's worlds for the first time, with a player who has come far, and reports the longest frame of each turn in
/// milliseconds.
static void LobbyTurn(benchmark::State& state) {
    OpenContent();
    const std::string players = (std::filesystem::temp_directory_path() / "pimlo-benchmark-players").string();
    std::filesystem::remove_all(players);
    pimlo::server::GameServer server({players, engine::Files::ShippedFolder(), 0, "middle"});
    // Start() returns the port for the address. The 1 replaces a value that is already set.
    setenv("PIMLO_SERVER", ("http://127.0.0.1:" + std::to_string(server.Start())).c_str(), 1);
    std::thread thread([&] { server.Run(); });
    engine::Window::Open("Pimlo", 1280, 720, true);
    Renderer::Open();
    pimlo::House::Open();
    pimlo::EncryptedPlayerPrefs::SetString(pimlo::LanguageSettings::LANGUAGE_KEY, "en");
    pimlo::CDSettings::config().disableFlowTutorial = pimlo::CDSettings::config().disableStageTutorial = true;
    SetQuality(int(state.range(0)));
    world.LoadScene("Title");
    pimlo::Visitor visitor;
    for (int i = 0; i < 30; i++) world.Frame(1 / 60.f);
    // Doesn't return here, because the server, its thread and the window still have to be closed
    // below. After the error the measuring loop runs no iteration.
    if (!visitor.EnterLobby()) state.SkipWithError(("no way leads on from " + pimlo::Visitor::Screen()).c_str());
    WatchLongest(visitor, "BtnHome");  // so that the lobby has finished opening
    for (auto _ : state) {
        // Home comes last because the lobby already shows it, so each press leads to a different
        // world.
        for (const char* place : {"BtnStage", "BtnRace", "BtnCrazy", "BtnHome"}) state.counters[place] = WatchLongest(visitor, place);
    }
    world.Clear();
    // The quality is kept in static variables, so it would otherwise carry over to benchmarks that
    // run later.
    SetQuality(3);
    Renderer::Close();
    engine::Window::Close();
    server.Stop();
    // Run() uses `server` by reference and has to end before that variable goes, so Stop() comes
    // first.
    thread.join();
    unsetenv("PIMLO_SERVER");
    std::filesystem::remove_all(players);
}
// One iteration, since a world can be turned to for the first time just once.
BENCHMARK(LobbyTurn)->ArgName("quality")->Arg(0)->Unit(benchmark::kMillisecond)->Iterations(1);
