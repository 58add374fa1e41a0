#include <gmock/gmock.h>
#include <unistd.h>
#include <cstdlib>
#include <filesystem>
#include "Places.h"
#include "Services.h"
#include "engine/draw/RenderSettings.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/ui/TextTable.h"
#include "world/maps/MapDataLoader.h"

/// Creates an empty temporary folder and makes it TMPDIR, so that everything that tests write ends up in it.
static std::string OwnFolder() {
    std::string folder = std::filesystem::temp_directory_path() / "pimlo-test-XXXXXX";
    setenv("TMPDIR", mkdtemp(folder.data()), 1);
    return folder;
}

/// Resets the global state after each test, so that no test depends on those before it.
struct CleanUp : testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        engine::world.Clear();
        ResetServices();
        for (int frame = 0; frame < 2; ++frame) engine::Input::BeginFrame();  // the first delivers pending touches, the second drops them
        engine::Application::Quit(false);
        engine::RenderSettings::world = landscape;
        engine::RenderSettings::ambient = ambient;
        engine::RenderSettings::quality = 1;
        pimlo::MapDataLoader::request = mapRequest;
        OpenContent();
    }
    void OnTestSuiteEnd(const testing::TestSuite&) override {
        engine::Screen::windowWidth = engine::Screen::width = width;
        engine::Screen::windowHeight = engine::Screen::height = height;
        engine::Template::DropTexts();
        engine::TextTable::Reload();
    }
    void OpenContent() const {
        std::filesystem::remove_all(save);
        engine::Files::Open(save, BuildFolder() + "/content");
        engine::Preferences::Open();
    }

    const std::string folder = OwnFolder(), save = folder + "/save";
    const pimlo::MapDataLoader::Request mapRequest = pimlo::MapDataLoader::request;
    const int width = engine::Screen::width, height = engine::Screen::height;
    const std::string landscape = engine::RenderSettings::world;
    const engine::Colour ambient = engine::RenderSettings::ambient;
};

/// Tests read this build's content and write to a temporary folder that is deleted at the end.
int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    setenv("LANG", "C.UTF-8", 1);  // a fixed locale, since the game behaves differently on a Korean device
    unsetenv("LANGUAGE");
    auto* cleanUp = new CleanUp;  // owned by the list of listeners
    testing::UnitTest::GetInstance()->listeners().Append(cleanUp);
    cleanUp->OpenContent();
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(cleanUp->folder);
    return result;
}
