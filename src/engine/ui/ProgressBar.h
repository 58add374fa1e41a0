#pragma once
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class SceneObject;
class Sprite;

/// Shows a value from 0 to 1 by the fill of a sprite, by a thumb that runs along its widget, or both.
class ProgressBar : public Component {
    struct Description;

public:
    float Value() const { return value; }
    void SetValue(float to);

    /// When the value has changed, by a finger or by code; not before `Start`, nor while the bar is hidden.
    Event<> onChange;

protected:
    void Awake() override;
    void Start() override;
    void LateUpdate() override;
    virtual float Allowed(float wanted) const { return wanted; }
    float TravelLength() const;
    /// The value for which the thumb would stand at a place of the bar.
    float ValueAt(Vec2 place) const;
    Ref<SceneObject> thumb;

private:
    void Show();

    float value = 0;
    bool isStarted = false;
    Ref<Sprite> bar;
    bool downwards = false;  // the thumb's way; otherwise to the right
    float shownLength = -1;
};

}  // namespace engine
