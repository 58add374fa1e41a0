/*
 * Gives a test a pair of folders of its own and points the engine's files, preferences and text
 * table at them. The constructor makes the folders and then calls Restart, which opens them. The
 * destructor first reopens the folders that were in use before and only then deletes the temporary
 * ones.
 */
#include "data/GameFiles.h"
#include <cstdlib>
#include "../Places.h"
#include "data/files/StreamingAssetService.h"
#include "data/texts/Localization2.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/ui/TextTable.h"

namespace fs = std::filesystem;

GameFiles::GameFiles() : before{engine::Files::WritableFolder(), engine::Files::ShippedFolder()} {
    // mkdtemp writes the real ending over the six X's, so it needs a string it may change.
    std::string name = fs::temp_directory_path() / "pimlo-test-XXXXXX";
    folder = mkdtemp(name.data());
    shipped = folder / "shipped";
    written = folder / "written";
    fs::create_directory(shipped);
    fs::create_directory(written);
    // Templates are loaded once per process, so they must be there in whichever test comes first.
    fs::create_symlink(fs::path(BuildFolder()) / "content" / "templates", shipped / "templates");
    Restart();
    engine::TextTable::SetLoader([](std::string_view) { return pimlo::Localization2::ReadTable(); });
}

GameFiles::~GameFiles() {
    engine::Files::Open(before[0], before[1]);
    engine::Preferences::Open();
    fs::remove_all(folder);
}

void GameFiles::Ship(const std::string& path, std::string_view bytes) {
    std::filesystem::create_directories((shipped / path).parent_path());
    engine::WriteFile(shipped / path, bytes);
}

void GameFiles::ShipContent() {
    for (const char* name : {"kiva7", "l10n"}) fs::copy_file(fs::path(BuildFolder()) / "content" / name, shipped / name);
}

void GameFiles::Restart() {
    engine::Files::Open(written, shipped);
    engine::Preferences::Open();
    // A new service forgets which copies the old one had already compared with their shipped
    // files.
    pimlo::StreamingAssetService::impl = std::make_unique<pimlo::StreamingAssetServiceAos>();
}
