#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Numbers as text, the same in every locale. Floats have seven significant digits, doubles fifteen: 12.5, 0.0001, 1E-05, 1.234568E+07.
/// Parsing the text and writing it again gives the same text.
std::string ToText(float value);
std::string ToText(double value);
std::string ToText(std::integral auto value) { return std::to_string(value); }

/// The whole text must be a number; otherwise, also for an empty text, these return nullopt.
std::optional<int> ParseInt(std::string_view text);
std::optional<std::int64_t> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

/// Rounds halves to the nearest even number: 2.5 gives 2, 3.5 gives 4.
int RoundToInt(double value);
int FloorToInt(double value);
int CeilToInt(double value);

}  // namespace engine
