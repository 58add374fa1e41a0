#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class SceneObject;

/// Hands the touches of its object on to another one, so that a drag may begin on something that lies in front.
class TouchForward : public Component, public TouchReceiver {
    struct Description;

public:
    Ref<SceneObject> target;  // none: whoever hears the touches that nothing takes

    void OnPress(bool down) override;
    void OnClick() override;
    void OnDrag(Vec2 pixels) override;
    bool KeepsDrags() const override { return true; }

private:
    bool clicks = false;  // clicks too
};

/// Takes the touches of its widget and does nothing with them, so that they do not reach what lies below.
class TouchBlocker : public Component, public TouchReceiver {
    struct Description;
};

}  // namespace engine
