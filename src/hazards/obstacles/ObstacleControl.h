#pragma once
#include "data/sound/SoundType.h"
#include "engine/scene/Component.h"
#include "hazards/signs/TriggerTargets.h"
#include "world/track/ReviveTarget.h"

namespace engine {
class Template;
}

namespace pimlo {

class CTSAnimation;

/// Lets an obstacle fire projectiles: in the rhythm of an animation, or at fixed intervals. Starts with the race, or by a sign. Levers
/// switch it off and on.
class ObstacleControl : public engine::Component, public IStartTriggerTarget, public IToggleTriggerTarget, public IReviveTarget {
    struct Description;

public:
    void InitPool(engine::Template& projectile);
    void LazyStart();
    void OnSignTriggerStart() override { LazyStart(); }
    void OnSignTriggerToggle(bool on) override;
    void OnRevivePoint() override { wasOn = isOn; }
    void OnRevive() override;
    bool CanFire() const { return true; }

    int PROJECTILE_COUNT = 10;  // initial size of the projectile pool
    bool autoStart = true;      // starts with the race; false: a sign starts it
    bool loop = true;
    bool useAnimation = false;
    engine::Ref<CTSAnimation> anim;  // the default clip is one cycle
    float aniSpeed = 1;
    float aniDelay = 0, aniDuration = 0;  // seconds before the first cycle, and of each cycle
    bool useShooting = false;
    engine::Ref<engine::Template> projectile;
    engine::Ref<engine::SceneObject> pivot;  // start position and direction of the projectiles
    float shootDelay = 1;     // seconds from the start of a cycle to the shot; without an animation: before the first interval
    float shootDuration = 5;  // seconds between shots without an animation
    engine::Ref<engine::SceneObject> particle;                                    // effect shown at every shot
    SoundType sfxEffectStart = SoundType::None, sfxEffectFire = SoundType::None;  // sounds of its clips, loaded with the stage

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
    bool isOn = true, wasOn = true;  // as its lever says; wasOn: at the last checkpoint
    bool usePool = false;
};

}  // namespace pimlo
