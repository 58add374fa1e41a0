#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class SceneObject;

/// Something to press. When disabled, it is greyed and does nothing, but still keeps touches from what lies below it.
class Button : public Component, public TouchReceiver {
    struct Description;

public:
    enum class Look { Normal, Pressed };

    Event<> onClick;    // Set() replaces all handlers
    Event<> onPress;    // a finger has touched it ...
    Event<> onRelease;  // ... and is lifted, wherever it is by then

    void SetLook(Look look, bool atOnce = true);
    void SetEnabled(bool on);  // also greys the button while it is off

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

    Ref<SceneObject> face;                    // the part that sinks: it holds the block's sprite and all that stands on it
    float isDown = 0, start = 0, target = 0;  // part of the way down, 0..1: now, and where the movement began and will end
    double since = -1;  // real time at which the movement began (buttons also move while the game is paused); -1 = at rest
};

}  // namespace engine
