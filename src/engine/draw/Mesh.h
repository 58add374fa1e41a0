#pragma once
#include <memory>
#include "engine/draw/MeshData.h"
#include "engine/math/Bounds.h"

namespace engine {

/// The surface of a model, shared by all renderers that show it. Uploaded to the graphics card when it is first drawn.
class Mesh {
public:
    explicit Mesh(MeshData fine, MeshData coarse = {});
    ~Mesh();
    static const std::vector<const Mesh*>& All();  // indexed by `number`; some are null

    const Bounds& LocalBounds() const { return bounds; }
    float Radius() const { return radius; }  // around the centre of the bounds
    const MeshData& Fine() const { return fine; }
    /// Has fewer triangles, for small or distant models, for shadows and for the lowest quality. The same as Fine() if there is no such
    /// version.
    const MeshData& Coarse() const { return coarse.triangles.empty() ? fine : coarse; }
    /// Drawn into the shadow map instead of this mesh, unless null. All blocks share a plain box, so that one draw call is enough for them.
    std::shared_ptr<const Mesh> caster;

    const std::uint32_t number;  // index in All(); reused after the mesh is destroyed
    const std::uint32_t serial;  // never reused

private:
    MeshData fine, coarse;
    Bounds bounds;
    float radius = 0;
};

}  // namespace engine
