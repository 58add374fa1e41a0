// Renders the letters, shapes and emoji that the content uses into a texture atlas, so that the game need not do so when it starts.
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/atlas/Face.h"
#include "engine/ui/atlas/Text.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

/// Letters, shapes and emoji that are always included, even if no content file uses them.
constexpr const char* ALWAYS =
    " !\"#$%&'()*+,-./0123456789:;<=>?@ABCDEFGHIJKLMNOPQRSTUVWXYZ[\\]^_`abcdefghijklmnopqrstuvwxyz{|}~·…“”‘’–—×°©\n"
    ":coin::star::burst::heart::dot::cross::plus::minus::check::arrow::triangle::play::chevron::pause::again:\n"
    "❤️💎🔮🔑🎯🎬🎟️🎁📬🎉📣👥⚙️🏠🗺️🌋🏁🏆⏰🔒📷🎵🧲🛡️⚡🍀🔥";

bool IsText(const fs::path& path) {
    auto ending = path.extension();
    return ending == ".txt" || ending == ".json" || ending == ".csv" || ending == ".tsv";
}

/// Adds what a text needs to the atlas: shaping it renders all its letters.
void Bake(std::string_view text) {
    ShapedText shaped;
    shaped.Shape(text, Face::Named("NanumSquareRound"), false);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3)
        return std::fprintf(stderr, "atlas OUTPUT FOLDER    renders the letters that the texts in FOLDER use into the file OUTPUT\n"), 1;
    std::error_code none;
    // Keeps the letters of the last build unless this program is newer, so that an edited text only renders its new letters.
    if (fs::last_write_time(argv[1], none) > fs::last_write_time(argv[0])) Atlas::Load(argv[1]);
    Bake(ALWAYS);
    Atlas::Find("heap");
    for (auto& entry : fs::recursive_directory_iterator(argv[2])) {
        if (!entry.is_regular_file() || !IsText(entry.path())) continue;
        std::ifstream file(entry.path(), std::ios::binary);
        Bake(std::string(std::istreambuf_iterator<char>(file), {}));
    }
    if (Atlas::Save(argv[1])) return 0;
    std::fprintf(stderr, "cannot write %s\n", argv[1]);
    return 1;
}
