#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// A regular expression, compiled once and used often: a static of the code that needs it.
class Pattern {
public:
    enum Case { CaseMatters, IgnoreCase };

    /// Expressions are the program's own: a faulty one stops at an assertion.
    explicit Pattern(std::string_view expression, Case letters = CaseMatters);
    ~Pattern();

    class Match {
    public:
        /// Group 0 is the whole match. A group that took no part is empty.
        std::string_view operator[](std::size_t group) const { return group < groups.size() ? groups[group] : std::string_view(); }
        std::string_view operator[](std::string_view name) const;

    private:
        friend Pattern;
        const Pattern* pattern = nullptr;
        std::vector<std::string_view> groups;  // into the searched text
    };

    bool Matches(std::string_view text) const { return Find(text).has_value(); }
    /// The first match at or after a position. It points into the text and the pattern.
    std::optional<Match> Find(std::string_view text, std::size_t from = 0) const;

private:
    struct Code;
    std::unique_ptr<Code> code;
};

}  // namespace engine
