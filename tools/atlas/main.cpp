// Bakes the letters, shapes and stickers that our content uses, so that the game starts without drawing any.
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

constexpr const char* ALWAYS =
    " !\"#$%&'()*+,-./0123456789:;<=>?@ABCDEFGHIJKLMNOPQRSTUVWXYZ[\\]^_`abcdefghijklmnopqrstuvwxyz{|}~·…“”‘’–—×°©\n"
    ":coin::star::burst::heart::dot::cross::plus::minus::check::arrow::triangle::play::chevron::pause::again:\n"
    "❤️💎🔮🔑🎯🎬🎟️🎁📬🎉📣👥⚙️🏠🗺️🌋🏁🏆⏰🔒📷🎵🧲🛡️⚡🍀🔥";

bool IsText(const fs::path& path) {
    auto ending = path.extension();
    return ending == ".txt" || ending == ".json" || ending == ".csv" || ending == ".tsv";
}

void Bake(std::string_view text) {
    ShapedText shaped;
    shaped.Shape(text, Face::Named("NanumSquareRound"), false);
}

}  // namespace

// atlas OUTPUT FOLDER
int main(int argc, char** argv) {
    if (argc != 3) return std::fprintf(stderr, "atlas OUTPUT FOLDER\n"), 1;
    std::error_code none;
    // Letters of the last build stay, unless this program has changed since: so an edited text costs only its new letters.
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
