#pragma once
#include <cstdint>
#include <vector>
#include "engine/math/Math.h"

namespace engine {

struct MeshData;

/// Half of a model's triangles look away from whoever looks at it. From where it is seen is rounded to one of the fields of a
/// globe; what nobody in a field can see is not drawn from there.
class Facing {
public:
    static constexpr std::uint8_t all = 0;
    static constexpr std::uint8_t count = 83;

    /// `way` leads from the middle of the model to the eye, in the model's own space.
    static std::uint8_t Of(Vec3 way);
    /// Larger models than this share of their distance are seen from too many sides at once.
    static constexpr float largest = 0.12f;

    static std::vector<std::uint32_t> TrianglesSeen(const MeshData& mesh, std::uint8_t facing);
};

}  // namespace engine
