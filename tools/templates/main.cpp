// Compiles the templates in FILE... into the one file OUTPUT. Reports all mistakes at once, with paths relative to ROOT.
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include "engine/template/text/Compiler.h"
#include "engine/template/text/Package.h"

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "pack-templates ROOT OUTPUT FILE...    compiles templates into the file OUTPUT\n");
        return 2;
    }
    std::filesystem::path root = arguments[1], output = arguments[2];
    engine::language::Compiler compiler;
    for (int i = 3; i < count; ++i) {
        std::ifstream file(arguments[i], std::ios::binary);
        std::string text{std::istreambuf_iterator<char>(file), {}};
        compiler.AddFile(std::filesystem::relative(arguments[i], root).string(), text);
    }
    std::string package = engine::language::Package::Write(compiler.Run());
    for (const std::string& line : compiler.problems.lines) std::fprintf(stderr, "%s\n", line.c_str());
    if (!compiler.problems.lines.empty()) return 1;

    std::filesystem::create_directories(output.parent_path());
    // Written beside the old file and renamed, because a running game may still read the old one.
    const std::filesystem::path fresh = output.string() + ".new";
    std::ofstream(fresh, std::ios::binary) << package;
    std::filesystem::rename(fresh, output);
    return 0;
}
