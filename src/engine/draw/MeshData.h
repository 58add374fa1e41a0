#pragma once
#include <cstdint>
#include <vector>
#include "engine/math/Math.h"

namespace engine {

/// A corner as the graphics card reads it.
struct MeshCorner {
    Vec3 at;
    std::int8_t normal[3];
    std::int8_t gloss;       // 0 dull to 127 polished; below 0 it glows
    std::uint8_t colour[3];  // root of half the colour, so that lightened edges may pass 1
    std::uint8_t open;       // how much light reaches it, 255 for all
    std::uint8_t paint;      // which colour of the world's palette the colour is multiplied with; 0: none
    std::uint8_t isTile;     // 1 for blocks: neighbours differ a little, so that one sees how far it is
    std::uint16_t owner;     // where several models lie in one buffer: which of them it belongs to
};
static_assert(sizeof(MeshCorner) == 24);

struct MeshData {
    std::vector<MeshCorner> corners;
    std::vector<std::uint32_t> triangles;
};

}  // namespace engine
