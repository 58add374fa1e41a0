#pragma once
#include "engine/math/Math.h"

namespace engine {

class SceneObject;
class UiRoot;
class Widget;

/// Gives widgets their places and sizes. What they need is measured from the bottom of the tree up; then space is assigned from the top
/// down. Objects are moved only by the difference to the last layout, so that offsets from templates, tweens and code are kept.
class Layout {
public:
    static void Update(UiRoot& root);
    /// The space inside an object: the size of its widget or panel, or else that of the nearest one above it.
    static Vec2 Room(SceneObject& object);
    static void Place(Widget& widget);
    /// Updates all anchored widgets, because the objects that they are anchored to may have moved.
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
