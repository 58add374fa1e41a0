#include "Content.h"
#include <filesystem>
#include "engine/files/Files.h"

void OpenContent() {
    const std::filesystem::path program = std::filesystem::canonical("/proc/self/exe");
    engine::Files::Open(std::filesystem::temp_directory_path() / "pimlo-benchmark", program.parent_path() / "content");
}
