#pragma once
#include "engine/math/Math.h"

namespace engine {

class SceneObject;
class UiRoot;
class Widget;

/// Gives widgets their places and sizes: room is measured from below, handed out from above.
/// It moves an object only by what its place in the parent has moved, so offsets from templates, tweens and code stay.
class Layout {
public:
    static void Update(UiRoot& root);
    /// The room inside an object: of its widget, its panel, or whatever lies above.
    static Vec2 Room(SceneObject& object);
    static void Place(Widget& widget);
    /// Of anchored widgets: what they keep to may have moved.
    static void FollowAnchors();

private:
    static Vec2 Need(Widget& widget, float room);
    static void ArrangeBelow(SceneObject& object, Vec2 room, Widget* above);
    static void ArrangeStack(Widget& widget);
    static void ArrangeFree(Widget& widget, Vec2 room);
    static void Follow(Widget& widget);
    static void Set(Widget& widget, Vec2 base, Vec2 box);
};

}  // namespace engine
