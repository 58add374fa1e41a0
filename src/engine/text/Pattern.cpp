/*
 * Wraps PCRE2 for UTF-8 text: the constructor compiles an expression once, and Find() runs it and
 * returns the groups as views into the searched text. A match keeps a pointer to its pattern to
 * look up group names.
 */
#include "engine/text/Pattern.h"

// Must stand before the include, since it selects the 8-bit functions of the library.
#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>
#include <cassert>

namespace engine {

struct Pattern::Code {
    pcre2_code* expression = nullptr;
    ~Code() { pcre2_code_free(expression); }
};

Pattern::Pattern(std::string_view expression, Case letters) : code(std::make_unique<Code>()) {
    int error = 0;
    PCRE2_SIZE place = 0;
    const auto text = reinterpret_cast<PCRE2_SPTR>(expression.data());
    const std::uint32_t options = PCRE2_UTF | PCRE2_MATCH_INVALID_UTF | (letters == IgnoreCase ? PCRE2_CASELESS : 0);
    code->expression = pcre2_compile(text, expression.size(), options, &error, &place, nullptr);
    assert(code->expression && "a faulty regular expression");
}

// Defined here because unique_ptr can only delete Code where its definition is known.
Pattern::~Pattern() = default;

std::string_view Pattern::Match::operator[](std::string_view name) const {
    // The copy provides the terminating zero that PCRE2 expects. Unknown names give a negative
    // number and so an empty text.
    const int group = pcre2_substring_number_from_name(pattern->code->expression, reinterpret_cast<PCRE2_SPTR>(std::string(name).c_str()));
    return group > 0 ? (*this)[std::size_t(group)] : std::string_view();
}

std::optional<Pattern::Match> Pattern::Find(std::string_view text, std::size_t from) const {
    if (from > text.size()) return std::nullopt;
    const std::unique_ptr<pcre2_match_data, decltype(&pcre2_match_data_free)> data(
        pcre2_match_data_create_from_pattern(code->expression, nullptr), pcre2_match_data_free);
    const auto subject = reinterpret_cast<PCRE2_SPTR>(text.data());
    // The whole text is passed with an offset, so that "^" and lookbehinds still see what precedes
    // `from`.
    const int count = pcre2_match(code->expression, subject, text.size(), from, 0, data.get(), nullptr);
    if (count < 0) return std::nullopt;

    Match match;
    match.pattern = this;
    const PCRE2_SIZE* ends = pcre2_get_ovector_pointer(data.get());
    for (std::size_t group = 0; group < std::size_t(count); group++) {
        const auto begin = ends[2 * group], end = ends[2 * group + 1];
        // For "(a)|(b)" on "b", group 1 is unset and becomes an empty view.
        match.groups.push_back(begin == PCRE2_UNSET ? std::string_view() : text.substr(begin, end - begin));
    }
    return match;
}

}  // namespace engine
