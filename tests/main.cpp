#include <gmock/gmock.h>
#include <unistd.h>
#include <filesystem>
#include "Places.h"
#include "engine/files/Files.h"

/// Tests read the content of this build, and write into a folder of their own that goes with them.
int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    const std::string save = (std::filesystem::temp_directory_path() / ("pimlo-test-" + std::to_string(getpid()))).string();
    engine::Files::Open(save, BuildFolder() + "/content");
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(save);
    return result;
}
