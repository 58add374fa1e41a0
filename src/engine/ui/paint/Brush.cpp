/*
 * Turns colours into packed bytes and appends quads to a widget's list, with the widget's alpha
 * multiplied into each colour that goes through the brush.
 */
#include "engine/ui/paint/Brush.h"
#include <algorithm>

namespace engine {

PackedColour Pack(Colour colour) {
    // Adding 0.5 rounds to the nearest byte: 0.5 becomes 128.
    auto byte = [](float value) { return PackedColour(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
    return byte(colour.r) | byte(colour.g) << 8 | byte(colour.b) << 16 | byte(colour.a) << 24;
}

Quad& Brush::Add(Quad::Kind kind, Vec2 centre, Vec2 half) {
    Quad& quad = quads.emplace_back();
    quad.kind = kind;
    quad.centre = centre;
    quad.half = half;
    return quad;
}

PackedColour Brush::Pack(Colour colour) const { return engine::Pack(colour.WithAlpha(colour.a * alpha)); }

}  // namespace engine
