#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace levels {

/// Splits a line at blanks, up to a word that begins with '#' (a comment).
inline std::vector<std::string> Words(std::string_view line) {
    std::vector<std::string> words;
    while (true) {
        std::size_t from = line.find_first_not_of(" \t\r");
        if (from == line.npos || line[from] == '#') return words;
        line.remove_prefix(from);
        std::size_t to = std::min(line.find_first_of(" \t\r"), line.size());
        words.emplace_back(line.substr(0, to));
        line.remove_prefix(to);
    }
}

}  // namespace levels
