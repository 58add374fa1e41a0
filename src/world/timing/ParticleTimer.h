#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Switches an effect and its collider on and off periodically, for example for vents that blow at intervals.
class ParticleTimer : public engine::Component {
    struct Description;

public:
    void LazyStart();  // called at the start of the race
    void StartEffectLoop();

    bool autoStart = true;
    float startDelay = 0, duration = 0, endDelay = 0;  // seconds on the game clock
    engine::Ref<engine::SceneObject> effect;

protected:
    void Awake() override;
    void OnEnable() override;

private:
    engine::Routine Loop();
    void Show(bool on);

    engine::Ref<engine::Collider> refCollider;
    bool startEffectLoop = false;
};

}  // namespace pimlo
