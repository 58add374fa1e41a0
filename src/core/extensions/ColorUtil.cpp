/*
 * Shades colours by moving each channel part of the way to white or black, and writes brightness
 * or alpha directly into a material's colour.
 */
#include "core/extensions/ColorUtil.h"
#include <algorithm>
#include <cmath>
#include "engine/draw/Material.h"

namespace pimlo {

using engine::Colour;

Colour Adjust(Colour colour, float factor) {
    factor = std::clamp(factor, -1.f, 1.f);
    // Returns before the clamping below, so channels outside 0..1 survive a factor near 0.
    if (std::abs(factor) < 0.001f) return colour;
    // A channel of 0.4 becomes 0.4 + 0.6 * 0.5 = 0.7 for factor 0.5, and 0.2 for -0.5.
    auto adjust = [&](float value) { return std::clamp(factor > 0 ? value + (1 - value) * factor : value * (1 + factor), 0.f, 1.f); };
    return {adjust(colour.r), adjust(colour.g), adjust(colour.b), colour.a};
}

Colour Lighten(Colour colour, float factor) { return Adjust(colour, std::clamp(factor, 0.f, 1.f)); }
Colour Darken(Colour colour, float factor) { return Adjust(colour, -std::clamp(factor, 0.f, 1.f)); }

void SetBrightness(engine::Material& material, float rate) { material.colour = {rate, rate, rate, material.colour.a}; }
void SetAlpha(engine::Material& material, float alpha) { material.colour.a = alpha; }

}  // namespace pimlo
