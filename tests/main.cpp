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

/// Whatever tests write, wherever they think to write it, lies below a folder that nobody has had before.
static std::string OwnFolder() {
    std::string folder = std::filesystem::temp_directory_path() / "pimlo-test-XXXXXX";
    setenv("TMPDIR", mkdtemp(folder.data()), 1);
    return folder;
}

/// Every test finds the game as it is when the program starts, whatever came before.
struct CleanUp : testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        engine::world.Clear();
        ResetServices();
        for (int frame = 0; frame < 2; ++frame) engine::Input::BeginFrame();  // what fingers have done is seen, and gone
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

/// Tests read the content of this build, and write into a folder of their own that goes with them.
int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    setenv("LANG", "C.UTF-8", 1);  // whoever runs them: a Korean device asks for more
    unsetenv("LANGUAGE");
    auto* cleanUp = new CleanUp;  // the list deletes it
    testing::UnitTest::GetInstance()->listeners().Append(cleanUp);
    cleanUp->OpenContent();
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(cleanUp->folder);
    return result;
}
