#pragma once
#include <memory>
#include "engine/draw/MeshData.h"
#include "engine/math/Bounds.h"

namespace engine {

/// A surface shared by all renderers that show it. It goes to the graphics card when it is first drawn.
class Mesh {
public:
    explicit Mesh(MeshData fine, MeshData coarse = {});
    ~Mesh();
    static const std::vector<const Mesh*>& All();  // by number; some are none

    const Bounds& LocalBounds() const { return bounds; }
    float Radius() const { return radius; }  // around the middle of the bounds
    const MeshData& Fine() const { return fine; }
    /// For the lowest quality, and for shadows.
    const MeshData& Coarse() const { return coarse.triangles.empty() ? fine : coarse; }
    /// Stands for it where only its shadow is wanted: all blocks share a plain box, and go in one call.
    std::shared_ptr<const Mesh> caster;

    const std::uint32_t number;  // among all meshes; given again when it is free
    const std::uint32_t serial;  // never given again

private:
    MeshData fine, coarse;
    Bounds bounds;
    float radius = 0;
};

}  // namespace engine
