#pragma once
#include "engine/draw/MeshData.h"
#include "engine/draw/solids/Shapes.h"

namespace engine::solids {

struct Paint {
    Vec3 foot{1}, top{1};  // the colour runs up the solid, from its foot to its top
    int palette = 0;       // the world's colour that both are multiplied with; 0: none
    float gloss = 0.12f, glow = 0;
    float edge = 0.1f;  // how much convex edges are lightened
};

/// A solid in its place within a part.
struct Piece {
    Hull hull;
    Mat4 place{1};
    Paint paint;
    float shade = 1;    // how much baked shade it takes
    bool casts = true;  // small marks (eyes, mouths) leave no shade around them
    bool seen = true;   // an unseen one only shades: it stands for a neighbour that moves by itself
};

struct Part {
    std::vector<Piece> pieces;
    float reach = 0.35f;     // how far away things still take light from each other, in blocks
    float strength = 1;      // of the baked shade
    bool onGround = true;    // stands on y = 0, which takes light and hides what lies on it
    bool isTile = false;     // see MeshCorner
    std::vector<Vec4> cuts;  // planes: what lies behind one is cut off, as where a block meets its neighbour
};

/// Merges a part into one mesh: painted, shaded by its own solids' distances, without what lies inside another solid.
MeshData Bake(const Part& part);

}  // namespace engine::solids
