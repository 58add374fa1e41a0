#pragma once
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace engine {

/// A value for Format(): a number or a text.
class FormatArgument {
public:
    template <std::integral T>
    FormatArgument(T value) : kind(std::same_as<T, bool> ? Kind::Boolean : Kind::Whole), whole(std::int64_t(value)) {}
    FormatArgument(float value) : kind(Kind::Float), number(value) {}
    FormatArgument(double value) : kind(Kind::Double), number(value) {}
    FormatArgument(std::string_view value) : kind(Kind::Text), text(value) {}
    FormatArgument(const std::string& value) : kind(Kind::Text), text(value) {}
    FormatArgument(const char* value) : kind(Kind::Text), text(value ? value : "") {}

    /// The text for "{0:pattern}". Texts ignore the pattern.
    std::string Write(std::string_view pattern) const;

private:
    enum class Kind { Whole, Float, Double, Boolean, Text };
    Kind kind;
    std::int64_t whole = 0;
    double number = 0;
    std::string_view text;
};

/// Fills "{0}", "{1:00}", "{0:#}" or "{0:N0}"; "{{" and "}}" stand for single braces.
/// Formats may come from outside: a faulty placeholder, or one without a value, stays in the text, and a warning is logged.
std::string FormatAll(std::string_view format, std::span<const FormatArgument> arguments);

template <class... A>
std::string Format(std::string_view format, const A&... values) {
    if constexpr (sizeof...(values) == 0)
        return FormatAll(format, {});
    else {
        const FormatArgument arguments[] = {values...};
        return FormatAll(format, arguments);
    }
}

/// Formats a number with a pattern: "00", "0.000", "#", "+###", "#,##0", or "N0" (with commas; the digit is the number of decimals).
std::string FormatNumber(double value, std::string_view pattern);

}  // namespace engine
