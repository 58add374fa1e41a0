#pragma once
#include "engine/draw/MeshData.h"
#include "engine/draw/solids/Shapes.h"

namespace engine::solids {

/// The surface of a solid.
struct Paint {
    Vec3 foot{1}, top{1};  // the colour changes gradually from the foot of the solid to its top
    int palette = 0;       // number of the palette colour that both are multiplied with; 0 = none
    float gloss = 0.12f, glow = 0;
    float edge = 0.1f;  // how much convex edges are lightened
};

/// A solid with its place in a part.
struct Piece {
    Hull hull;
    Mat4 place{1};
    Paint paint;
    float shade = 1;    // strength of the baked shade on it
    bool casts = true;  // whether it shades others; small marks, such as eyes and mouths, do not
    bool seen = true;   // if not, it only shades others, in place of a neighbour that moves by itself
};

/// Solids that are baked into one mesh.
struct Part {
    std::vector<Piece> pieces;
    float reach = 0.35f;     // distance up to which solids shade each other, in blocks
    float strength = 1;      // of the baked shade
    bool onGround = true;    // stands on y = 0: the ground there shades it and hides its underside
    bool isTile = false;     // see MeshCorner
    std::vector<Vec4> cuts;  // planes: everything behind them is cut off, as where a block meets its neighbour
};

/// Merges the solids of a part into one mesh with colours and baked shade. Leaves out what lies inside another solid.
MeshData Bake(const Part& part);

}  // namespace engine::solids
