#pragma once
#include <cstdint>
#include <vector>
#include "engine/math/Math.h"

namespace engine {

struct MeshData;

/// Lets the renderer skip the triangles that face away from the viewer, about half of each model. Viewing directions are divided into
/// sectors of a sphere, with numbers from 1 to `count` - 1. TrianglesSeen() finds the triangles that can be visible from a sector.
class Facing {
public:
    static constexpr std::uint8_t all = 0;
    static constexpr std::uint8_t count = 83;

    /// The sector of a direction. `way` leads from the centre of the model to the eye, in the model's own space.
    static std::uint8_t Of(Vec3 way);
    /// Models whose radius exceeds this share of their distance are seen from several sectors at once, so they need all triangles.
    static constexpr float largest = 0.12f;

    static std::vector<std::uint32_t> TrianglesSeen(const MeshData& mesh, std::uint8_t facing);
};

}  // namespace engine
