/*
 * Writes numbers and texts into the placeholders of a format. FormatAll() scans the format,
 * ReadPlaceholder() takes a placeholder apart, and the argument it names writes itself with the
 * pattern found there. Patterned numbers go through FormatNumber(), which turns a short form such
 * as "N0" or a written-out pattern into a NumberPattern. WritePattern() then does the rounding,
 * padding and grouping on decimal text instead of on the binary value.
 */
#include "engine/text/Format.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include "engine/base/Log.h"
#include "engine/text/Numbers.h"

namespace engine {

namespace {

/// A number pattern, such as "+#,##0.0#", in parts.
struct NumberPattern {
    std::string prefix, suffix;
    int wholeDigits = 0;       // least number of digits before the point
    int fixedDecimals = 0;     // always shown
    int optionalDecimals = 0;  // most decimals; zeros at the end are dropped, down to fixedDecimals
    bool isGrouped = false, hasDigits = false;
};

// "+#,##0.0#" gives the prefix "+", grouping, one whole digit, one fixed decimal and at most two.
// After the first 0, a # before the point counts as a required digit as well, so "0#" asks for
// two. Other characters go to the prefix until a digit sign has been seen, then to the suffix.
NumberPattern ReadPattern(std::string_view text) {
    NumberPattern pattern;
    bool isAfterPoint = false, sawZero = false;
    for (const char letter : text) {
        if (letter == '0' || letter == '#') {
            pattern.hasDigits = true;
            if (isAfterPoint) {
                pattern.optionalDecimals++;
                if (letter == '0') pattern.fixedDecimals = pattern.optionalDecimals;
            } else if (letter == '0' || sawZero) {
                sawZero = true;
                pattern.wholeDigits++;
            }
        } else if (letter == '.') {
            isAfterPoint = true;
        } else if (letter == ',') {
            pattern.isGrouped = true;
        } else {
            (pattern.hasDigits ? pattern.suffix : pattern.prefix) += letter;
        }
    }
    return pattern;
}

// Works from the right, so a new comma does not shift the places still to come: 1234567 becomes
// 1234,567 and then 1,234,567. The position is signed, because it drops below zero for short
// numbers.
void Group(std::string& digits) {
    for (auto at = int(digits.size()) - 3; at > 0; at -= 3) digits.insert(std::size_t(at), ",");
}

/// Decimal digits without a sign. Halves are rounded away from zero, based on the shortest text of the number: 1.005 counts as 1.005.
std::string Digits(double value, int decimals) {
    // Expects a finite value that is not negative. Without an exponent the longest results have
    // well over 300 characters, hence the large buffer.
    char shortest[400];
    std::string digits(shortest, std::to_chars(shortest, std::end(shortest), value, std::chars_format::fixed).ptr);
    if (digits.find('.') == std::string::npos) digits += '.';
    const auto kept = digits.find('.') + 1 + std::size_t(decimals);
    const bool roundsUp = kept < digits.size() && digits[kept] >= '5';
    digits.resize(kept, '0');
    if (decimals == 0) digits.pop_back();
    if (!roundsUp) return digits;
    // Carries the one to the left: 9.96 with one decimal is cut to 9.9, both nines turn to 0, and
    // the 1 put in front gives 10.0.
    for (auto at = digits.size(); at-- > 0;) {
        if (digits[at] == '.') continue;
        if (digits[at] != '9') return digits[at]++, digits;
        digits[at] = '0';
    }
    return "1" + digits;
}

std::string WritePattern(double value, const NumberPattern& pattern) {
    std::string text = Digits(std::abs(value), pattern.optionalDecimals);
    // Decided after rounding, so -0.004 with two decimals is written 0.00 and not -0.00.
    const bool isNegative = value < 0 && text.find_first_not_of("0.") != std::string::npos;
    auto point = text.find('.');
    std::string whole = text.substr(0, point), decimals = point == std::string::npos ? "" : text.substr(point + 1);
    while (int(decimals.size()) > pattern.fixedDecimals && decimals.ends_with('0')) decimals.pop_back();
    // A lone zero is dropped and comes back only through the padding: 0.5 is ".5" with "#.#" but
    // "0.5" with "0.0". Grouping follows the padding, so 7 with "0,000" becomes 0,007.
    if (whole == "0") whole.clear();
    if (int(whole.size()) < pattern.wholeDigits) whole.insert(0, std::size_t(pattern.wholeDigits) - whole.size(), '0');
    if (pattern.isGrouped) Group(whole);
    if (!decimals.empty()) whole += "." + decimals;
    return (isNegative ? "-" : "") + pattern.prefix + whole + pattern.suffix;
}

/// A placeholder at the beginning of a text, such as "{2:00}".
struct Placeholder {
    std::size_t index = 0, length = 0;
    std::string_view pattern;
};

// Expects the text to begin with "{". The index must fill everything up to the colon or the
// closing brace, so "{}", "{1x}" and "{ 1}" are refused.
bool ReadPlaceholder(std::string_view text, Placeholder& found) {
    const auto close = text.find('}');
    if (close == std::string_view::npos) return false;
    const auto inner = text.substr(1, close - 1);
    const auto colon = std::min(inner.find(':'), inner.size());
    const auto number = std::from_chars(inner.data(), inner.data() + colon, found.index);
    if (colon == 0 || number.ec != std::errc() || number.ptr != inner.data() + colon) return false;
    found.pattern = inner.substr(std::min(colon + 1, inner.size()));
    found.length = close + 1;
    return true;
}

}  // namespace

std::string FormatNumber(double value, std::string_view pattern) {
    if (!std::isfinite(value) || pattern.empty()) return ToText(value);
    const char kind = pattern[0];
    if (kind == 'N' || kind == 'n' || kind == 'F' || kind == 'f' || kind == 'D' || kind == 'd') {
        int digits = kind == 'D' || kind == 'd' ? 0 : 2;
        const auto rest = pattern.substr(1);
        // With no digits after the letter, from_chars() leaves the default alone and stops at the
        // end, so "N" means two decimals. If something else follows, as in "Day 0", the text is
        // read as an ordinary pattern.
        if (std::from_chars(rest.data(), rest.data() + rest.size(), digits).ptr == rest.data() + rest.size()) {
            digits = std::clamp(digits, 0, 99);
            if (kind == 'D' || kind == 'd') return WritePattern(value, {.wholeDigits = std::max(digits, 1)});
            return WritePattern(
                value, {.wholeDigits = 1, .fixedDecimals = digits, .optionalDecimals = digits, .isGrouped = kind == 'N' || kind == 'n'});
        }
    }
    const NumberPattern parsed = ReadPattern(pattern);
    return parsed.hasDigits ? WritePattern(value, parsed) : std::string(pattern);
}

std::string FormatArgument::Write(std::string_view pattern) const {
    switch (kind) {
        case Kind::Text:
            return std::string(text);
        case Kind::Boolean:
            return whole ? "True" : "False";
        case Kind::Whole:
            // Without a pattern the number does not pass through a double, which is exact for
            // whole numbers only up to 2^53.
            return pattern.empty() ? ToText(whole) : FormatNumber(double(whole), pattern);
        case Kind::Double:
            return FormatNumber(number, pattern);
        case Kind::Float:
            break;
    }
    const auto single = float(number);
    // Patterns use the shortest text of a float, with seven digits: 0.145f is 0.145 and not 0.14499999.
    return pattern.empty() ? ToText(single) : FormatNumber(ParseDouble(ToText(single)).value_or(number), pattern);
}

std::string FormatAll(std::string_view format, std::span<const FormatArgument> arguments) {
    std::string text;
    bool isBroken = false;
    for (std::size_t at = 0; at < format.size();) {
        const char letter = format[at];
        if (letter != '{' && letter != '}') {
            text += letter;
            at++;
            continue;
        }
        // Doubled braces are tested before placeholders, so "{{0}}" becomes the text "{0}" and no
        // argument is used.
        if (at + 1 < format.size() && format[at + 1] == letter) {
            text += letter;
            at += 2;
            continue;
        }
        Placeholder found;
        if (letter == '{' && ReadPlaceholder(format.substr(at), found) && found.index < arguments.size()) {
            text += arguments[found.index].Write(found.pattern);
            at += found.length;
            continue;
        }
        // Only the brace is copied and the scan goes on behind it, so later placeholders are still
        // filled: "{9} {0}" with the single argument 5 gives "{9} 5".
        isBroken = true;
        text += letter;
        at++;
    }
    if (isBroken) Log::Warn("A text has a placeholder without a value: \"{}\"", format);
    return text;
}

}  // namespace engine
