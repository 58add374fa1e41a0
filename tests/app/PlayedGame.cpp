/*
 * Starts the game and a local server for one test and takes both down again. The constructor fixes
 * the clock, opens the game, publishes the server's address and begins serving; tests then load a
 * scene and drive it through Follow() or the visitor. The destructor empties the world while the
 * server still runs, then ends the thread and deletes the data.
 */
#include "PlayedGame.h"
#include <unistd.h>
#include <cstdlib>
#include <filesystem>
#include "../Places.h"
#include "../Services.h"
#include "app/House.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/texts/LanguageSettings.h"
#include "engine/files/Files.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/PopupControl.h"

namespace pimlo {

PlayedGame::PlayedGame(const std::string& beginner)
    : folder(testing::TempDir() + "played-" + std::to_string(getpid())),
      server({folder + "-players", BuildFolder() + "/content", 0, beginner}) {
    engine::Files::Open(folder, BuildFolder() + "/content");
    engine::Screen::windowWidth = engine::Screen::width = 1280;  // the size that the visitor's touches refer to
    engine::Screen::windowHeight = engine::Screen::height = 720;
    StartOnAGoodDay();
    House::Open();
    setenv("PIMLO_SERVER", ("http://127.0.0.1:" + std::to_string(server.Start())).c_str(), 1);
    // Started after Start() has returned the port; the destructor must stop the server before it
    // joins this thread.
    thread = std::thread([this] { server.Run(); });
    G::API_HOST.clear();
    Upstairs::impl->ResetServiceStatus();  // the cached status is that of the previous test's server
    EncryptedPlayerPrefs::SetString(LanguageSettings::LANGUAGE_KEY, "en");
    CDSettings::config().disableFlowTutorial = CDSettings::config().disableStageTutorial = false;
    ShortRoad::wantedStage = ShortRoad::NONE;
}

PlayedGame::~PlayedGame() {
    PopupControl::Clear();
    engine::world.Clear();
    server.Stop();
    thread.join();
    Game::isReady = Game::isPaused = false;
    ShortRoad::wantedStage = 0;
    unsetenv("PIMLO_SERVER");
    // The process number is the same for all tests of one run, so leftovers would turn up in the
    // next test's folders.
    for (const char* end : {"", "-players"}) std::filesystem::remove_all(folder + end);
}

// A failed ASSERT leaves this method but not the test that called it. The last wait lets the
// caller read values after the final step has taken effect.
void PlayedGame::Follow(std::initializer_list<const char*> steps) {
    for (const char* step : steps) {
        ASSERT_TRUE(visitor.WaitUntilFree()) << "before " << step;
        ASSERT_TRUE(visitor.Do(step)) << step << " on " << Visitor::Screen();
    }
    ASSERT_TRUE(visitor.WaitUntilFree()) << "at last on " << Visitor::Screen();
}

}  // namespace pimlo
