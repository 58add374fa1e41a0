#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class SceneObject;

/// Passes the presses and drags of its object on to another one, so that a drag can begin on something that lies in front.
class TouchForward : public Component, public TouchReceiver {
    struct Description;

public:
    Ref<SceneObject> target;  // null = the object that gets all touches outside the user interface, see TouchRouter

    void OnPress(bool down) override;
    void OnDrag(Vec2 pixels) override;
    bool KeepsDrags() const override { return true; }
};

/// Takes the touches of its widget and does nothing with them, so that they do not reach what lies below.
class TouchBlocker : public Component, public TouchReceiver {
    struct Description;
};

}  // namespace engine
