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
/// Kinds and their measures: see the table in Recipe.cpp. All take `at`, `turn`, `scale`, `colour`, `gloss`, `glow`, `edge`
/// (lightened), `light` (times the colour), `shade` (how much it takes), `mark=1` (shades nothing around it), `unseen=1`
/// (only shades), `fine=1` (left out at the lowest quality), `mirror=1` (a second one across x = 0), `copies` (so many,
/// turned around the y axis), `cover` with `over` (so many, spread over an ellipsoid with these radii) and `side=1` (written for the front
/// of a block, and turned to each of its open sides).
namespace engine::solids {

/// A block's sides where no neighbour stands; on the others it is cut off flush.
enum OpenSides { openFront = 1, openRight = 2, openBack = 4, openLeft = 8, standsAlone = -1 };

/// `detail` 1 suits the game's view, more a close-up, less the lowest quality.
Part ReadPart(const Node& shapes, float detail, int openSides, Problems& problems);

}  // namespace engine::solids
