/*
 * Reads colours from hexadecimal text and blends between two colours.
 */
#include "engine/math/Colour.h"
#include <algorithm>
#include <charconv>

namespace engine {

std::optional<Colour> Colour::Parse(std::string_view text) {
    if (text.size() != 6 && text.size() != 8) return {};
    std::uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc{} || end != text.data() + text.size()) return {};
    // Six digits get an opaque alpha: "FF8000" becomes 0xFF8000FF. Eight digits already include
    // it.
    return Hex(text.size() == 6 ? value << 8 | 255 : value);
}

Colour Lerp(Colour from, Colour to, float fraction) {
    float f = std::clamp(fraction, 0.f, 1.f);
    return from * (1 - f) + to * f;
}

}  // namespace engine
