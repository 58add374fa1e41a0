#pragma once
#include <cstdint>
#include <vector>
#include "engine/math/Math.h"

namespace engine {

/// A vertex in the layout that the shaders read.
struct MeshCorner {
    Vec3 at;
    std::int8_t normal[3];
    std::int8_t gloss;       // 0 = dull to 127 = polished; below 0 it glows
    std::uint8_t colour[3];  // square root of half the colour, because lightened edges may exceed 1
    std::uint8_t open;       // how much ambient light reaches it; 255 = all
    std::uint8_t paint;      // colour in the world's palette that `colour` is multiplied with; 0 = none
    std::uint8_t isTile;     // 1 for blocks: neighbouring ones differ slightly in brightness, which makes distances visible
    std::uint16_t owner;     // index of the model it belongs to, where small models are drawn together
};
static_assert(sizeof(MeshCorner) == 24);

/// Corners, and three indices into them for each triangle.
struct MeshData {
    std::vector<MeshCorner> corners;
    std::vector<std::uint32_t> triangles;
};

}  // namespace engine
