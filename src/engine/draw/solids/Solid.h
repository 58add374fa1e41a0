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
    /// The list as it stands in the template.
    struct Shapes {
        const Node* list = nullptr;
    };
    SolidMeshes::Recipe Recipe() const { return {shapes.list, reach, shade, isClose ? 2.2f * detail : detail, ground, open}; }
    bool isClose = false;  // on a panel, where it is seen much larger than on a track
    /// Otherwise it has its mesh from its first activation on.
    void Load();

protected:
    void Awake() override { Load(); }

private:
    Shapes shapes;
    float reach = 0.35f;  // how far its parts take light from each other, in blocks
    float shade = 1;      // the strength of that
    float detail = 1;     // 1 for the game's view; more for what is seen close by
    bool ground = true;   // stands on its y = 0
    int open = -1;        // of a block: the sides without a neighbour, 1 front + 2 right + 4 back + 8 left
};

struct Loading;
bool ReadField(Solid::Shapes& to, const Node& node, Loading& in);

}  // namespace engine
