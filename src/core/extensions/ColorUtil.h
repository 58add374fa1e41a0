#pragma once
#include "engine/math/Colour.h"

namespace engine {
class Material;
}

namespace pimlo {

/// Colours from values of 0 to 255; alpha is 0 to 1.
struct ColorUtil {
    static constexpr engine::Colour GetColor(float grey, float alpha = 1) { return GetColor(grey, grey, grey, alpha); }
    static constexpr engine::Colour GetColor(float r, float g, float b, float alpha = 1) { return {r / 255, g / 255, b / 255, alpha}; }
};

/// Blends towards white (factor 0..1) or black (factor 0..-1).
engine::Colour Adjust(engine::Colour colour, float factor);
engine::Colour Lighten(engine::Colour colour, float factor);
engine::Colour Darken(engine::Colour colour, float factor);

void SetBrightness(engine::Material& material, float rate);
void SetAlpha(engine::Material& material, float alpha);

}  // namespace pimlo
