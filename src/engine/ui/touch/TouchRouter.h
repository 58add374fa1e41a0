#pragma once
#include "engine/math/Math.h"

namespace engine {

class SceneObject;

/// Brings each finger's touch to the topmost object that lies under it: by the depth of its panel, then of its widget.
///
/// The area is the object's box collider, which may be switched off or shifted; objects without one whose components hear touches take
/// their widget's rectangle, 96 × 96 units at least. A disabled button still keeps the touch from what lies below it.
/// A finger that is lifted clicks what it has pressed, unless a panel has come in front of that.
class TouchRouter {
public:
    /// Hears the touches that hit nothing of the user interface.
    static void SetReceiver(SceneObject* object);
    static SceneObject* Receiver();

    /// The finger whose message is being brought, or that came last: pixels from the bottom left.
    static Vec2 Position();
    static int Finger();

    static SceneObject* ObjectAt(Vec2 pixels);
    /// What lies over the middle of an object that waits for touches in sight, so that none reaches it; parts of it do not count.
    static SceneObject* CoverOf(const SceneObject& object);
    static Vec2 ToWorld(Vec2 pixels);
};

}  // namespace engine
