#pragma once
#include <cstdint>
#include "engine/draw/solids/Bakery.h"

namespace engine {
class Node;
struct Problems;
}  // namespace engine

/// How solids are written in templates: a list of shapes, each `- kind name=value ...`.
///
///     - box size=0.4,0.2,0.8 bevel=0.05 at=0,0.1,0 colour=car
///     - ball radius=0.05 at=0.1,0.3,-0.2 colour=ink mirror=1
///     - group at=0,0.5,0 turn=0,0,20          (its own shapes stand below it, indented)
///
/// For the kinds and their measures, see the table in Recipe.cpp. All kinds take `at`, `turn`, `scale`, `colour`, `gloss`, `glow`, `edge`
/// (how much convex edges are lightened), `light` (factor for the colour), `shade` (strength of the baked shade on it), `mark=1` (shades
/// nothing around it), `unseen=1` (invisible, but shades others), `fine=1` (left out at the lowest quality), `mirror=1` (adds a copy
/// mirrored at x = 0), `copies` (number of copies, turned around the y axis), `cover` with `over` (number of copies, spread over an
/// ellipsoid with these radii) and `side=1` (written for the front of a block, and repeated on each of its open sides).
namespace engine::solids {

/// The sides of a block that have no neighbour. On all others it is cut off flush. `standsAlone` is for everything that is not a block.
enum OpenSides { openFront = 1, openRight = 2, openBack = 4, openLeft = 8, standsAlone = -1 };

/// `detail` is 1 for the game's usual view, more for close-ups, less for the lowest quality.
Part ReadPart(const Node& shapes, float detail, int openSides, Problems& problems);

}  // namespace engine::solids
