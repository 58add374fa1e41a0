#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// Collects the problems found in texts, as "file:line: what", so that all of them can be shown at once.
struct Problems {
    /// A mistake in a piece is found in every template that uses it, but listed only once.
    void Add(std::string_view file, std::uint32_t line, std::string_view what) {
        std::string text = std::string(file) + ":" + std::to_string(line) + ": " + std::string(what);
        if (std::find(lines.begin(), lines.end(), text) == lines.end()) lines.push_back(std::move(text));
    }
    /// `place` is anything with the members `file` and `line`.
    void Add(const auto& place, std::string_view what) { Add(place.file, place.line, what); }

    std::vector<std::string> lines;
};

}  // namespace engine
