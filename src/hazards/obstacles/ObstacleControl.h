#pragma once
#include "data/sound/SoundType.h"
#include "engine/scene/Component.h"
#include "hazards/signs/TriggerTargets.h"

namespace engine {
class Template;
}

namespace pimlo {

class CTSAnimation;

/// The part of an obstacle that shoots: in the rhythm of an animation, or in one of its own. It starts with the race, or by a sign.
class ObstacleControl : public engine::Component, public IStartTriggerTarget, public IToggleTriggerTarget {
    struct Description;

public:
    void InitPool(engine::Template& projectile);
    void LazyStart();
    void OnSignTriggerStart() override { LazyStart(); }
    void OnSignTriggerToggle(bool isOn) override;
    bool CanFire() const { return true; }

    int PROJECTILE_COUNT = 10;  // in its pool
    bool autoStart = true;      // no sign starts it
    bool loop = true;
    bool useAnimation = false;
    engine::Ref<CTSAnimation> anim;  // its default clip is one cycle
    float aniSpeed = 1;
    float aniDelay = 0, aniDuration = 0;  // seconds: before the first cycle of a start, and of each
    bool useShooting = false;
    engine::Ref<engine::Template> projectile;
    engine::Ref<engine::SceneObject> pivot;     // where projectiles appear, and the way that they take
    float shootDelay = 1;                       // into a cycle; without an animation before the first wait
    float shootDuration = 5;                    // between shots without an animation
    engine::Ref<engine::SceneObject> particle;  // shown at every shot
    SoundType sfxEffectStart = SoundType::None, sfxEffectFire = SoundType::None;  // loaded with the stage, for its clips

protected:
    void Awake() override;
    void OnEnable() override;

private:
    void Begin();
    engine::Routine RunAnimation();
    engine::Routine RunShooting();
    void FireProjectile();

    engine::RoutineHandle rhythm;
    bool started = false;
    bool usePool = false;
};

}  // namespace pimlo
