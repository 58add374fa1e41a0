#pragma once
#include <cstdint>
#include "engine/math/Math.h"

namespace engine {

/// Bytes red, green, blue, alpha in memory, as the graphics card reads them.
using PackedColour = std::uint32_t;

/// One piece of a widget as the shaders read it. Lengths are the widget's own units; y points up.
struct Quad {
    enum Kind : std::uint16_t { Letter0, Letter1, Letter2, Letter3, Sticker, Block, Ring, Plain, Rays, Photo };

    Vec2 centre{0}, half{0};                           // the centre in the panel; half the face's size
    Vec2 right{1, 0}, up{0, 1};                        // the widget's axes in the panel
    float radius = 0, lip = 0, border = 0, light = 0;  // letters: radius is the reach of their distances, border what is added all around
    float drop = 0, blur = 0, fill = 1, unused = 0;    // of the shadow; of a ring: the part shown
    Vec4 picture{0, 0, 1, 1};                          // left, top, right, bottom in the texture
    PackedColour top = 0, bottom = 0, lipColour = 0, borderColour = 0, lightColour = 0, shadow = 0;
    std::uint16_t kind = Plain, place = 0;
};
static_assert(sizeof(Quad) == 108);

/// Quads of one program can share a draw. Each does one thing: without a graphics card, every side of an `if` is computed.
enum class QuadProgram : std::uint8_t { Letters, Shapes, Blocks, Rings, Plain, Rays, Photo };
constexpr int quadPrograms = 7;

inline QuadProgram ProgramOf(const Quad& quad) {
    if (quad.kind <= Quad::Sticker) return quad.light > 0 ? QuadProgram::Shapes : QuadProgram::Letters;
    return QuadProgram(int(QuadProgram::Blocks) + quad.kind - Quad::Block);
}

/// Where a panel stands on the screen. It may change every frame without touching the panel's quads.
struct PanelPlace {
    Vec2 right{1, 0}, up{0, 1};           // pixels per unit of the panel
    Vec4 clip{-1e6f, -1e6f, 1e6f, 1e6f};  // left, bottom, right, top, in the panel's units
    Vec2 at{0};                           // pixels from the screen's centre
    float alpha = 1, unused = 0;
    bool operator==(const PanelPlace&) const = default;
};
static_assert(sizeof(PanelPlace) == 48);

}  // namespace engine
