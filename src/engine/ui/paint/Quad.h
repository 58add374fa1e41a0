#pragma once
#include <cstdint>
#include "engine/math/Math.h"

namespace engine {

/// Red, green, blue and alpha as bytes in memory, as the shaders read them.
using PackedColour = std::uint32_t;

/// A piece of a widget in the layout that the shaders read. Lengths are in the widget's own units; y points up.
struct Quad {
    enum Kind : std::uint16_t { Letter0, Letter1, Letter2, Letter3, Sticker, Block, Ring, Plain, Rays, Photo };

    Vec2 centre{0}, half{0};                           // centre in the panel; half the size of the face
    Vec2 right{1, 0}, up{0, 1};                        // the widget's axes in the panel
    float radius = 0, lip = 0, border = 0, light = 0;  // letters: `radius` is the reach of their distances, `border` is added all around
    float drop = 0, blur = 0, fill = 1, unused = 0;    // `drop` and `blur` of the shadow; `fill`: visible part of a ring
    Vec4 picture{0, 0, 1, 1};                          // left, top, right, bottom in the texture
    PackedColour top = 0, bottom = 0, lipColour = 0, borderColour = 0, lightColour = 0, shadow = 0;
    std::uint16_t kind = Plain, place = 0;  // `place`: number of the panel
};
static_assert(sizeof(Quad) == 108);

/// The shader programs. Quads of one program can be drawn in one call. Each program does only one thing, because without a graphics card
/// both branches of an `if` are computed.
enum class QuadProgram : std::uint8_t { Letters, Shapes, Blocks, Rings, Plain, Rays, Photo };
constexpr int quadPrograms = 7;

inline QuadProgram ProgramOf(const Quad& quad) {
    if (quad.kind <= Quad::Sticker) return quad.light > 0 ? QuadProgram::Shapes : QuadProgram::Letters;
    return QuadProgram(int(QuadProgram::Blocks) + quad.kind - Quad::Block);
}

/// The placement of a panel on the screen. It can change in every frame while the panel's quads stay the same.
struct PanelPlace {
    Vec2 right{1, 0}, up{0, 1};           // pixels per unit of the panel
    Vec4 clip{-1e6f, -1e6f, 1e6f, 1e6f};  // left, bottom, right, top, in the panel's units
    Vec2 at{0};                           // pixels from the screen's centre
    float alpha = 1, unused = 0;
    bool operator==(const PanelPlace&) const = default;
};
static_assert(sizeof(PanelPlace) == 48);

}  // namespace engine
