#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Numbers as text, the same in every locale. Floats take seven significant digits, doubles fifteen:
/// 12.5, 0.0001, 1E-05, 1.234568E+07. What is written reads back as the same text.
std::string ToText(float value);
std::string ToText(double value);
std::string ToText(std::integral auto value) { return std::to_string(value); }

/// The whole text must be the number; anything else, the empty text included, gives none.
std::optional<int> ParseInt(std::string_view text);
std::optional<std::int64_t> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

/// Halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4.
int RoundToInt(double value);
int FloorToInt(double value);
int CeilToInt(double value);
/// Cuts the fraction off: -1.5 gives -1.
int CutToInt(double value);

}  // namespace engine
