#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// A regular expression. Compiling it takes time, so make it a static of the code that needs it.
class Pattern {
public:
    enum Case { CaseMatters, IgnoreCase };

    /// Expressions are part of the program, so a faulty one triggers an assertion.
    explicit Pattern(std::string_view expression, Case letters = CaseMatters);
    ~Pattern();

    class Match {
    public:
        /// Group 0 is the whole match. Groups that took no part in it are empty.
        std::string_view operator[](std::size_t group) const { return group < groups.size() ? groups[group] : std::string_view(); }
        std::string_view operator[](std::string_view name) const;

    private:
        friend Pattern;
        const Pattern* pattern = nullptr;
        std::vector<std::string_view> groups;  // parts of the searched text
    };

    bool Matches(std::string_view text) const { return Find(text).has_value(); }
    /// The first match at or after a position. It is valid as long as the text and the pattern exist.
    std::optional<Match> Find(std::string_view text, std::size_t from = 0) const;

private:
    struct Code;
    std::unique_ptr<Code> code;
};

}  // namespace engine
