#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class SceneObject;

/// Something to press. Disabled, it stays in sight, greyed, and keeps the touch from what lies below it, but does nothing.
class Button : public Component, public TouchReceiver {
    struct Description;

public:
    enum class Look { Normal, Pressed };

    Event<> onClick;    // Set() replaces all handlers
    Event<> onPress;    // the finger comes ...
    Event<> onRelease;  // ... and goes, wherever it is by then

    void SetLook(Look look, bool atOnce = true);
    void SetEnabled(bool on);  // it shows at once, or when it comes into sight

    void OnPress(bool down) override;
    void OnClick() override;
    void OnDrag(Vec2 pixels) override;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Animate() override;

private:
    void ShowGrey(bool grey);
    void Sink(float depth);

    Ref<SceneObject> face;  // what sinks: it holds the block's sprite and all that stands on it
    float sinks = 8;
    float isDown = 0, start = 0, target = 0;  // of the way down, 0..1
    double since = -1;                        // real time: it moves while the game stands still, too
    bool isPressed = false;
};

}  // namespace engine
