#pragma once
#include "engine/scene/Component.h"
#include "hazards/signs/TriggerTargets.h"

namespace engine {
class Template;
}

namespace pimlo {

class CTSAnimation;
enum class SoundType;

/// The part of an obstacle that shoots: in the rhythm of an animation, or in one of its own.
class ObstacleControl : public engine::Component, public IStartTriggerTarget, public IToggleTriggerTarget {
    struct Description;

public:
    void InitPool(engine::Template& projectile);
    void LazyStart();
    void OnSignTriggerStart() override { LazyStart(); }
    void OnSignTriggerToggle(bool isOn) override;

    int PROJECTILE_COUNT = 10;  // in its pool
    bool autoStart = true;      // no sign starts it
    bool loop = true;
    bool useAnimation = false;
    engine::Ref<CTSAnimation> anim;
    float aniSpeed = 1, aniDelay = 0, aniDuration = 0;
    bool useShooting = false;
    engine::Ref<engine::Template> projectile;
    engine::Ref<engine::SceneObject> pivot;  // where projectiles appear
    float shootDelay = 1, shootDuration = 5;
    engine::Ref<engine::SceneObject> particle;  // shown at every shot
};

}  // namespace pimlo
