#pragma once
#include <vector>
#include "engine/math/Colour.h"
#include "engine/ui/paint/Quad.h"

namespace engine {

/// What a widget paints with: its quads, in its own units around its middle.
class Brush {
public:
    Brush(std::vector<Quad>& quads, float alpha, bool greyed) : alpha(alpha), greyed(greyed), quads(quads) {}

    Quad& Add(Quad::Kind kind, Vec2 centre, Vec2 half);
    Quad& Last() { return quads.back(); }
    /// With the widget's alpha in it.
    PackedColour Pack(Colour colour) const;

    const float alpha;
    const bool greyed;  // paint it as "not now"

private:
    std::vector<Quad>& quads;
};

PackedColour Pack(Colour colour);

}  // namespace engine
