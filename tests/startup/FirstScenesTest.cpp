/*
 * Loads the start-up scenes in a simulated world and checks which scene is active after a given
 * stretch of game time. The fixture opens a content folder of its own, installs the house and a
 * fake server, and connects the database. A test first sets the server's reply or the settings,
 * then loads a scene and lets After run the frames. What the scenes leave behind lies in static
 * state such as Game, G and UserStorage, where the tests read it.
 */
#include <gtest/gtest.h>
#include <unistd.h>
#include <filesystem>
#include "Places.h"
#include "app/House.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "core/services/AnalyticService.h"
#include "data/files/PersistentAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/text/Json.h"
#include "engine/ui/UiPanel.h"
#include "net/GSApi.h"
#include "net/records/ReplyReader.h"
#include "net/records/runs/DAdventureLobby.h"

using namespace pimlo;
using engine::JsonValue;
using engine::world;

namespace {

/// The real scenes from the start of the program to the first stage. Title and game are replaced by empty scenes.
struct FirstScenes : testing::Test {
    FirstScenes() {
        engine::Files::Open(folder, BuildFolder() + "/content");
        Upstairs::impl = std::make_unique<House>();
        engine::Problems problems;
        engine::Template::AddText("folder Scenes\nTitle\n    Here\nGameAdventure\n    Here\nGameAdventureBoss\n    Here\n", problems);
        // The slot owns the server. The plain pointer is for setting the reply and is valid until
        // the destructor puts another implementation in the slot.
        GSApi::impl.reset(server = new Server);
        Upstairs::impl->ConnectDatabase([] {});  // otherwise done by the title
    }
    ~FirstScenes() {
        world.Clear();
        Upstairs::impl = std::make_unique<UpstairsImpl>();
        GSApi::impl = std::make_unique<GSApiOvix>();
        std::filesystem::remove_all(folder);
    }
    std::string After(float seconds) {
        // After(1) is about twenty frames. Time adds up over several calls: the splash test looks
        // after one second and again after four in all.
        for (float passed = 0; passed < seconds; passed += 0.05f) world.Frame(0.05f);
        return world.ActiveScene();
    }

    const std::string folder = testing::TempDir() + "first-scenes-" + std::to_string(getpid());  // tests run side by side
    struct Server : GSApiImpl {
        void Send(const std::string& key, const DRequestParam*, const Success& onSuccess, const Failure& onError) override {
            EXPECT_EQ(key, "GAME_STAGE_INIT");
            if (reply.IsNull()) return onError(TYPE_ERROR_MSG::server);
            // HasFailed is asked while this reader is still alive and after onSuccess has read the
            // reply. A reply with something missing can therefore lead to both callbacks, first
            // success and then error.
            ReplyReader all(reply);
            onSuccess(reply);
            if (ReplyReader::HasFailed()) onError(TYPE_ERROR_MSG::server);
        }
        JsonValue reply;
    };
    Server* server;
};

}  // namespace

TEST_F(FirstScenes, TheLogoPlaysOnceAndTheIntroIsNeverSeenAgain) {
    // The intro has to count as unseen here, otherwise the last check would prove nothing.
    UserStorage::Setting::hasSeenIntro = false;
    world.LoadScene("Splash");
    EXPECT_EQ(After(1), "Splash");
    const engine::Ref<engine::SceneObject> logo = world.Find("Logo");
    ASSERT_TRUE(logo);
    EXPECT_TRUE(logo->GetAbove<engine::UiPanel>()) << "nothing draws the logo";
    EXPECT_EQ(After(3), "Title");
    EXPECT_TRUE(UserStorage::Setting::hasSeenIntro);
}

TEST_F(FirstScenes, AFilmThatIsMissingIsOver) {
    BuildTargetSpecificConfig& config = CDSettings::config();
    // The configuration outlives the test, so the usual film is kept here and put back at the end.
    MovieInfo usual = config.introMovie;
    config.disableIntroMovie = false;
    for (bool isShipped : {true, false}) {
        config.introMovie = {.overrided = true, .filename = "none.movie", .embeded = isShipped};
        world.LoadScene("IntroMovie");
        EXPECT_EQ(After(0.2f), "IntroMovie");
        EXPECT_EQ(After(1), "Title");
    }
    config.introMovie = usual;
    config.disableIntroMovie = true;
}

TEST_F(FirstScenes, ANewPlayerGoesStraightToTheFirstStage) {
    server->reply = *JsonValue::Parse(R"({"stage": {"id": 1, "heart": 3, "first": 1, "map": {"id": "1", "file": "1", "hash": ""}},
        "car": {"ub2": 1}, "boost": "010", "fs": [{"id": 1, "r": 3, "d": 5}, {"id": 4, "r": 1, "d": 8}], "tx": "abc"})");
    engine::Files::CreateFolder("stage");
    // The text is split at each @. The blank piece between two of them and everything from # on
    // are dropped, which leaves three entries.
    PersistentAssetService::impl->WriteText("stage/1", "0:1|x@1:2|y@ @f:3|z#road");
    world.LoadScene("Tutorial");
    EXPECT_EQ(After(1), "GameAdventure");
    EXPECT_EQ(G::mapDataList, (std::vector<std::string>{"0:1|x", "1:2|y", "f:3|z"}));
    EXPECT_EQ(Game::map->id, "1");
    EXPECT_EQ(Game::heart, 3);
    EXPECT_TRUE(Game::isFirstPlay);
    EXPECT_EQ(G::curPlayingAdvStage, 1) << "loading screens have the stage's tip";
    EXPECT_TRUE(Game::useBooster2);
    EXPECT_FALSE(Game::useBooster3);
    // The weights in the reply are 3 and 1. Their sum, 4, is the maximum, while the list holds
    // just the 3.
    EXPECT_EQ(Game::fieldItemRatios, std::vector<int>{3});
    EXPECT_EQ(Game::fieldItemRatioMax, 4);
}

TEST_F(FirstScenes, WithoutAStageTheGameGoesBackToTheTitle) {
    // The first reply goes straight to onError. The others reach onSuccess and lack the stage or
    // its map.
    for (const char* reply : {"null", "{}", R"({"stage": null})", R"({"stage": {"id": 1, "heart": 3}})"}) {
        server->reply = *JsonValue::Parse(reply);
        world.LoadScene("Tutorial");
        EXPECT_EQ(After(0.5f), "Title") << reply;
    }
}
