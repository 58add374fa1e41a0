/*
 * Points the benchmarks at their files and writes one graphics quality to the three settings that
 * hold it.
 */
#include "Content.h"
#include <filesystem>
#include "data/storage/UserStorage.h"
#include "engine/draw/RenderSettings.h"
#include "engine/files/Files.h"

using pimlo::UserStorage;

void OpenContent() {
    const std::filesystem::path program = std::filesystem::canonical("/proc/self/exe");
    engine::Files::Open(std::filesystem::temp_directory_path() / "pimlo-benchmark", program.parent_path() / "content");
}

void SetQuality(int step) {
    // Dividing as float keeps the steps between: 1 gives 0.33, where whole numbers would give 0.
    const float quality = float(step) / 3;
    UserStorage::defaultGameQuality = quality;  // signing in as a new player resets the setting to this
    UserStorage::Setting::gameQuality = quality;
    engine::RenderSettings::quality = quality;
}
