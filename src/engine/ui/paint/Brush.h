#pragma once
#include <vector>
#include "engine/math/Colour.h"
#include "engine/ui/paint/Quad.h"

namespace engine {

/// Collects the quads of a widget that paints itself. They are in the widget's own units, relative to its centre.
class Brush {
public:
    Brush(std::vector<Quad>& quads, float alpha, bool greyed) : alpha(alpha), greyed(greyed), quads(quads) {}

    Quad& Add(Quad::Kind kind, Vec2 centre, Vec2 half);
    Quad& Last() { return quads.back(); }
    /// Applies the widget's alpha, too.
    PackedColour Pack(Colour colour) const;

    const float alpha;
    const bool greyed;  // to be painted in grey, see Widget::IsGreyed()

private:
    std::vector<Quad>& quads;
};

PackedColour Pack(Colour colour);

}  // namespace engine
