#pragma once
#include "engine/math/Math.h"

namespace engine {

class SceneObject;

/// Sends each touch to the topmost object under the finger. Objects are sorted by the depth of their panel, then by that of their widget.
///
/// The touch area of an object is its box collider, which may be disabled or shifted. Objects without one that have a TouchReceiver use
/// their widget's rectangle, but at least 96 × 96 units. A disabled button still keeps the touch from what lies below it.
/// A finger that is lifted clicks what it has pressed, unless a panel has appeared in front of that.
class TouchRouter {
public:
    /// Sets the object that gets all touches that hit nothing in the user interface.
    static void SetReceiver(SceneObject* object);
    static SceneObject* Receiver();

    /// The place of the current or last touch, in pixels from the bottom left, and the number of its finger.
    static Vec2 Position();
    static int Finger();

    static SceneObject* ObjectAt(Vec2 pixels);
    /// Returns what lies over the middle of an object and keeps touches from it. Null if nothing does, or if the object is not in sight.
    static SceneObject* CoverOf(const SceneObject& object);
    static Vec2 ToWorld(Vec2 pixels);
};

}  // namespace engine
