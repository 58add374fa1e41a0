/*
 * A colour value with the arithmetic needed for tinting and blending, one float for each channel.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// Red, green, blue and alpha, 0..1.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    Colour() = default;
    constexpr Colour(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    /// From 0xRRGGBBAA.
    static constexpr Colour Hex(std::uint32_t rgba) {
        // Each byte is divided by 255, so 0x80 gives about 0.502 and 0xFF exactly 1.
        return {float(rgba >> 24 & 255) / 255, float(rgba >> 16 & 255) / 255, float(rgba >> 8 & 255) / 255, float(rgba & 255) / 255};
    }
    /// "RRGGBB" or "RRGGBBAA".
    static std::optional<Colour> Parse(std::string_view text);

    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend constexpr bool operator==(const Colour&, const Colour&) = default;
    friend constexpr Colour operator*(Colour a, Colour b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
    // Alpha is scaled too. Results are not limited to 0..1, which lets Lerp() add two weighted
    // colours.
    friend constexpr Colour operator*(Colour a, float f) { return {a.r * f, a.g * f, a.b * f, a.a * f}; }
    friend constexpr Colour operator+(Colour a, Colour b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
};
// Clamps `fraction` to 0..1, so the result never overshoots either colour.
Colour Lerp(Colour from, Colour to, float fraction);

}  // namespace engine
