#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What is wrong in texts, all of it at once, as "file:line: what".
struct Problems {
    void Add(std::string_view file, std::uint32_t line, std::string_view what) {
        lines.push_back(std::string(file) + ":" + std::to_string(line) + ": " + std::string(what));
    }
    /// Of anything that knows its file and line.
    void Add(const auto& place, std::string_view what) { Add(place.file, place.line, what); }

    std::vector<std::string> lines;
};

}  // namespace engine
