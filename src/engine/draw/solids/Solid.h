#pragma once
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/solids/SolidMeshes.h"

namespace engine {

/// A part of a model, composed of plain solids in its template (see solids/Recipe.h). All copies share one mesh.
///
///     Coin
///         + Solid reach=0.1 ground=0
///             shapes
///                 - cylinder radius=0.2 height=0.09 colour=gold turn=90,0,0
class Solid : public MeshRenderer {
    struct Description;

public:
    /// The list of shapes in the template.
    struct Shapes {
        const Node* list = nullptr;
    };
    SolidMeshes::Recipe Recipe() const { return {shapes.list, reach, shade, isClose ? 2.2f * detail : detail, ground, open}; }
    bool isClose = false;  // set on UI panels, which show models much larger than a track does
    /// Makes the mesh now, instead of at the first activation.
    void Load();

protected:
    void Awake() override { Load(); }

private:
    Shapes shapes;
    float reach = 0.35f;  // distance up to which its solids shade each other, in blocks
    float shade = 1;      // strength of that shade
    float detail = 1;     // 1 for the game's usual view, more for what is seen from close by
    bool ground = true;   // stands on a ground at y = 0
    int open = -1;        // for blocks, the sides without a neighbour: 1 front + 2 right + 4 back + 8 left; -1 = not a block
};

struct Loading;
bool ReadField(Solid::Shapes& to, const Node& node, Loading& in);

}  // namespace engine
