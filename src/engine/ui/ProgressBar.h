#pragma once
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class SceneObject;
class Sprite;

/// Shows a value from 0 to 1 by filling a sprite, by a thumb that moves along its widget, or both.
class ProgressBar : public Component {
    struct Description;

public:
    float Value() const { return value; }
    void SetValue(float to);

    /// Called when a finger or code has changed the value. Not called before Start() or while the bar is hidden.
    Event<> onChange;

protected:
    void Awake() override;
    void Start() override;
    void LateUpdate() override;
    /// The nearest value that the bar can have.
    virtual float Allowed(float wanted) const { return wanted; }
    float TravelLength() const;
    /// The value at which the thumb would be at `place`, which is in the bar's own space.
    float ValueAt(Vec2 place) const;
    Ref<SceneObject> thumb;

private:
    void Show();

    float value = 0;
    bool isStarted = false;
    Ref<Sprite> bar;
    bool downwards = false;  // whether the thumb moves down instead of to the right
    float shownLength = -1;
};

}  // namespace engine
