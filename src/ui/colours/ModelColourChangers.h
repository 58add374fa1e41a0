#pragma once
#include <functional>
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Flashes the model below its object white, for example when it is hit.
class WhiteColorChanger : public engine::Component {
    struct Description;

public:
    void Play(float duration);  // fades to white and back; duration in seconds
    void PlayDirectly();        // stays white

protected:
    void Update() override;
    void OnDestroy() override { Revert(); }

private:
    engine::Routine Flash();
    void Revert();

    float duration = 0;
    bool isChanged = false;
    engine::RoutineHandle flash;
};

/// Darkens or brightens a model.
class BrightnessChanger : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    void Init(engine::SceneObject& to) { target = &to; }
    /// Rates go from 0 (black) to 1 (normal); duration in seconds.
    void Apply(float fromRate, float toRate, float duration, engine::Ease easeType, bool revertWhenEnd, Action onEnd);

protected:
    void OnDestroy() override { Revert(); }

private:
    engine::Routine Change(float from, float to, float duration, engine::Ease easeType);
    void Revert();

    engine::Ref<engine::SceneObject> target;
    bool revertWhenEnd = false;
    bool isChanged = false;
    Action onEnd;
    engine::RoutineHandle change;
};

}  // namespace pimlo
