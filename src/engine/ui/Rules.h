#pragma once
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"

namespace engine {

class Node;
struct Loading;

/// The edge, corner or centre of its parent to which a widget is pinned. The widget follows it when the parent changes its size.
/// In a template: "centre", "left", "topright" ...
struct Pin {
    Vec2 at{0};  // −1 to 1
    bool given = false;
};
bool ReadField(Pin& to, const Node& node, Loading& in);

NAMED_ENUM(Stack, none, right, down)

/// How a widget gets its place and size. Without any rule it fills its parent.
struct LayoutRules {
    Vec2 size{0};  // 0 = as the content needs or as the parent allows
    Vec4 fill{0};  // distances to the parent's left, top, right and bottom side
    Pin pin;
    bool inside = false;        // its own edge lies on that edge, instead of its centre
    float along = -1;           // 0..1 = pinned at this part of the parent's width; -1 = not used
    Stack stack = Stack::none;  // arranges its children in a row or column, without gaps for hidden ones
    float gap = 0;              // between the children of its stack
    Vec2 pad{0};                // margin around its content
    bool grow = false;          // takes the space that is left in its parent's stack
    bool across = false;        // as wide as its parent, less `fill`, although it is pinned to the upper or lower edge
    float widest = 0;           // greatest width, such as for a long name in a row; 0 = no limit. `size` takes precedence
    float least = 0;            // invisible if the parent is narrower than this; for what small screens can do without
    float tallest = 0;          // greatest height that the content can ask for; 0 = no limit
    bool safe = false;          // keeps clear of a phone's camera and of its lower edge
};

}  // namespace engine
