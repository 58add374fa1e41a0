#pragma once
#include <string_view>
#include <vector>

namespace engine {

/// Splits a text at the separators. Empty parts are kept: "a||b" has three. The parts point into the text.
inline std::vector<std::string_view> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string_view> parts;
    for (auto at = text.find(separator); at != std::string_view::npos; at = text.find(separator)) {
        parts.push_back(text.substr(0, at));
        text.remove_prefix(at + separator.size());
    }
    parts.push_back(text);
    return parts;
}

/// Removes the white space at both ends.
inline std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view white = " \t\r\n\v\f";
    const auto from = text.find_first_not_of(white);
    return from == std::string_view::npos ? std::string_view() : text.substr(from, text.find_last_not_of(white) - from + 1);
}

}  // namespace engine
