#pragma once
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"

namespace engine {

class Node;
struct Loading;

/// Where in its parent a widget's position counts from; it follows that edge or corner when the parent changes.
/// In a template: "centre", "left", "topright" ...
struct Pin {
    Vec2 at{0};  // −1 to 1
    bool given = false;
};
bool ReadField(Pin& to, const Node& node, Loading& in);

NAMED_ENUM(Stack, none, right, down)

/// How a widget gets its place and size. Without any rule it fills its parent.
struct LayoutRules {
    Vec2 size{0};  // 0: as the content needs, or as the parent gives
    Vec4 fill{0};  // distances to the parent's left, top, right and bottom side
    Pin pin;
    bool inside = false;        // its own edge lies on that edge, instead of its middle
    float along = -1;           // 0..1: pinned at this part of the parent's width
    Stack stack = Stack::none;  // stands its children in a row or a column, without gaps for hidden ones
    float gap = 0;              // between them
    Vec2 pad{0};                // around them
    bool grow = false;          // takes what its stack leaves
    bool across = false;        // as wide as its parent, less `fill`, although it is pinned to the upper or lower edge
    float widest = 0;           // keeps to a column in the middle of wide windows, and a long name to its part of a row
    float least = 0;            // of a parent narrower than this it is not seen: for what may be missing on small screens
    float tallest = 0;          // content that needs more has to do with this
    bool safe = false;          // keeps clear of the phone's camera and of its lower edge
};

}  // namespace engine
