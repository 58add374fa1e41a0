/*
 * Runs the whole game without a picture for tests. The constructor opens the game in a folder of
 * its own, SignIn loads the first scene against a given server and steps frames until the player
 * is signed in, and the destructor puts the globals back. These are shared by the whole process,
 * so whatever SignIn sets has to be undone there.
 */
#include "SignedIn.h"
#include <unistd.h>
#include <cstdlib>
#include <filesystem>
#include "../Places.h"
#include "app/House.h"
#include "app/StandIns.h"
#include "core/G.h"
#include "core/Game.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/texts/LanguageSettings.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "net/DRequestParam.h"
#include "net/records/DServerTime.h"
#include "net/records/goods/DMoney.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::world;
using Default = DRequestDefaultParam;

// The process id keeps test processes that run at the same time out of each other's folder.
SignedIn::SignedIn() : folder(testing::TempDir() + "lobby-" + std::to_string(getpid())) {
    std::filesystem::create_directories(folder + "/servers");
    engine::Files::Open(folder, BuildFolder() + "/content");
    House::Open();
}

void SignedIn::SignIn(const std::string& address) {
    setenv("PIMLO_SERVER", address.c_str(), 1);
    G::API_HOST.clear();
    G::ME = nullptr;
    StandIns::Open();
    Upstairs::impl->ResetServiceStatus();  // another server than the last one's
    EncryptedPlayerPrefs::SetString(LanguageSettings::LANGUAGE_KEY, "en");
    // Who has signed in before in this process is not made a guest again, and is the same when the game begins anew.
    if (Default::PF_ID.empty()) {
        Default::PF_TYPE = Default::PF_DEVICE_TYPE = "1";
        Default::PF_ID = Default::PF_DEVICE_ID = "lobby";
    }
    DRequestParam::defaultParam.isDirty = true;
    ShortRoad::isSignedIn = false;
    ShortRoad::wantedStage = ShortRoad::NONE;
    world.LoadScene("ShortRoad");
    // Waits for 600 frames at most and reports nothing, so a test has to check for itself that the
    // player got in.
    for (int frame = 0; frame < 600 && !ShortRoad::isSignedIn; ++frame) visitor.Step();
}

void SignedIn::Leave() {
    PopupControl::Clear();
    world.Clear();
}

SignedIn::~SignedIn() {
    // Popups and scene go first, while the records that they may show still exist.
    Leave();
    unsetenv("PIMLO_SERVER");
    ShortRoad::wantedStage = 0;
    for (std::string* guest : {&Default::PF_TYPE, &Default::PF_ID, &Default::PF_DEVICE_TYPE, &Default::PF_DEVICE_ID}) guest->clear();
    G::API_HOST.clear();
    G::ME = nullptr;
    G::LOBBY_ADV.reset();
    G::LOBBY_CRA.reset();
    G::MONEY.reset();
    G::SERVER_TIME = std::make_shared<DServerTime>();
    Game::isReady = Game::isPaused = false;
    Upstairs::impl = std::make_unique<UpstairsImpl>();
    std::filesystem::remove_all(folder);
}

}  // namespace pimlo
