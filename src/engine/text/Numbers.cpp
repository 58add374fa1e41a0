/*
 * Converts numbers to text and back without regard to the locale, and rounds doubles to ints.
 * Writing takes rounded digits and an exponent from std::to_chars and places the point itself;
 * parsing accepts a text only if all of it is used up.
 */
#include "engine/text/Numbers.h"
#include <charconv>
#include <cmath>
#include <cstdlib>

namespace engine {

namespace {

// Gives at most `digits` significant digits, without trailing zeros. With 7 digits, 12.5 is first
// "1.250000e+01"; the figures shrink to "125", and exponent 1 puts two of them before the point.
std::string WriteNumber(double value, int digits) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    // Also catches negative zero, which would otherwise get a minus sign.
    if (value == 0) return "0";
    char buffer[64];
    char* end = std::to_chars(buffer, std::end(buffer) - 1, value, std::chars_format::scientific, digits - 1).ptr;
    *end = '\0';  // for atoi
    const std::string_view text(buffer, std::size_t(end - buffer));
    const auto mark = text.find('e');
    // The exponent is read after rounding, so 9.99999999 with 7 digits counts as 1.000000e+01 and
    // gives "10".
    const int exponent = std::atoi(buffer + mark + 1);

    std::string figures;
    for (const char letter : text.substr(0, mark)) {
        if (letter >= '0' && letter <= '9') figures += letter;
    }
    while (figures.size() > 1 && figures.ends_with('0')) figures.pop_back();

    std::string result = value < 0 ? "-" : "";
    if (exponent < -4 || exponent >= digits) {
        result += figures.substr(0, 1);
        if (figures.size() > 1) result += "." + figures.substr(1);
        const int size = std::abs(exponent);
        return result + (exponent < 0 ? "E-" : "E+") + (size < 10 ? "0" : "") + std::to_string(size);
    }
    // For 0.00012 the exponent is -4: three zeros follow the point, then "12".
    if (exponent < 0) return result + "0." + std::string(std::size_t(-exponent - 1), '0') + figures;
    const auto whole = std::size_t(exponent) + 1;
    // Zeros fill up the whole part: 1200 has the figures "12" and needs four places.
    if (figures.size() <= whole) return result + figures + std::string(whole - figures.size(), '0');
    return result + figures.substr(0, whole) + "." + figures.substr(whole);
}

template <class T>
std::optional<T> Parse(std::string_view text) {
    // std::from_chars accepts no plus sign. "+-5" is left alone so that it fails instead of giving
    // -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    const auto end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, value);
    if (stop != end || error == std::errc::invalid_argument) return std::nullopt;
    if (error == std::errc()) return value;
    // Out of range: a float too close to 0 is 0, all others are too large.
    const bool isTiny = std::is_floating_point_v<T> && std::abs(std::atof(std::string(text).c_str())) < 1;
    // As a double, "1e-400" gives 0 and "1e400" gives nullopt, as does an integer that does not
    // fit.
    return isTiny ? std::optional<T>(0) : std::nullopt;
}

/// Rejects "nan" and "inf".
template <class T>
std::optional<T> Finite(std::optional<T> value) {
    return value && std::isfinite(*value) ? value : std::nullopt;
}

/// Numbers that are too large for an int give the nearest int.
int ToInt(double value) {
    if (std::isnan(value)) return 0;
    // The limits come before the cast, because casting a double outside the range of int is
    // undefined.
    if (value >= 2147483647.0) return 2147483647;
    if (value <= -2147483648.0) return -2147483647 - 1;
    return int(value);
}

}  // namespace

std::string ToText(float value) { return WriteNumber(value, 7); }
std::string ToText(double value) { return WriteNumber(value, 15); }

std::optional<int> ParseInt(std::string_view text) { return Parse<int>(text); }
std::optional<std::int64_t> ParseLong(std::string_view text) { return Parse<std::int64_t>(text); }
std::optional<float> ParseFloat(std::string_view text) { return Finite(Parse<float>(text)); }
std::optional<double> ParseDouble(std::string_view text) { return Finite(Parse<double>(text)); }

int RoundToInt(double value) { return ToInt(std::nearbyint(value)); }
int FloorToInt(double value) { return ToInt(std::floor(value)); }
int CeilToInt(double value) { return ToInt(std::ceil(value)); }

}  // namespace engine
