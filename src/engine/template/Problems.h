#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Collects the problems found in texts, as "file:line: what", so that all of them can be shown at once.
struct Problems {
    void Add(std::string_view file, std::uint32_t line, std::string_view what) {
        lines.push_back(std::string(file) + ":" + std::to_string(line) + ": " + std::string(what));
    }
    /// `place` is anything with the members `file` and `line`.
    void Add(const auto& place, std::string_view what) { Add(place.file, place.line, what); }

    std::vector<std::string> lines;
};

}  // namespace engine
