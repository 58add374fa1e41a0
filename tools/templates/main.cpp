// Compiles the templates in FILES into the one file OUTPUT. Reports all mistakes at once, with paths relative to ROOT.
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>
#include "engine/template/text/Compiler.h"
#include "engine/template/text/Package.h"

static std::string Read(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

/// Adds the keys that a file of texts defines. Each begins a line with "@".
static void AddKeys(const std::filesystem::path& path, std::set<std::string>& keys) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with('@')) keys.insert(line.substr(0, line.find_last_not_of(" \r") + 1));
    }
}

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "pack-templates ROOT OUTPUT FILES... --texts TEXTS...    compiles templates into the file OUTPUT\n");
        return 2;
    }
    const std::filesystem::path root = arguments[1], output = arguments[2];
    engine::language::Compiler compiler;
    bool isText = false;
    for (int i = 3; i < count; ++i) {
        const std::string file = arguments[i];
        if (file == "--texts")
            isText = true;
        else if (isText)
            AddKeys(file, compiler.texts);
        else
            compiler.AddFile(std::filesystem::relative(file, root).string(), Read(file));
    }
    const std::string package = engine::language::Package::Write(compiler.Run());
    for (const std::string& line : compiler.problems.lines) std::fprintf(stderr, "%s\n", line.c_str());
    if (!compiler.problems.lines.empty()) return 1;
    if (Read(output) == package) return 0;  // what depends on the templates is not built again

    std::filesystem::create_directories(output.parent_path());
    // Written beside the old file and renamed, because a running game may still read the old one.
    const std::filesystem::path fresh = output.string() + ".new";
    std::ofstream(fresh, std::ios::binary) << package;
    std::filesystem::rename(fresh, output);
    return 0;
}
