#pragma once
#include <string>
#include "hazards/gimmicks/GimmickBase.h"
#include "hazards/signs/TriggerTargets.h"
#include "world/track/ReviveTarget.h"

namespace pimlo {

class CTSAnimation;

// Decorations that react to signs. They have no effect on cars.

/// Plays a clip once, and can be removed afterwards.
class GimmickEffectAnimation : public GimmickBase, public IStartTriggerTarget {
    struct Description;

public:
    void OnSignTriggerStart() override;

protected:
    void React(float seconds) override;

private:
    engine::Ref<CTSAnimation> anim;
    std::string animName;
    float destroyAfterSecond = 0;  // 0: it stays as the clip leaves it
};

/// Plays a clip, then returns to its idle clip or is removed.
class GimmickEffectAnimationState : public GimmickBase, public IStartTriggerTarget {
    struct Description;

public:
    NAMED_ENUM_IN_CLASS(TYPE_ACTION_AFTER_PLAY, none, destroy, idle)
    void OnSignTriggerStart() override;

protected:
    void React(float seconds) override;

private:
    engine::Ref<CTSAnimation> anim;
    std::string idleAnimName, playAnimName;
    TYPE_ACTION_AFTER_PLAY actionAfterPlay = TYPE_ACTION_AFTER_PLAY::idle;
    float delay = 1;  // seconds until `actionAfterPlay`; 0: never
};

/// Plays one of two clips, depending on the state of the sign. When the car is revived, the state at the last checkpoint is restored.
class GimmickEffectAnimationStateToggle : public GimmickBase, public IToggleTriggerTarget, public IReviveTarget {
    struct Description;

public:
    void OnSignTriggerToggle(bool on) override;
    void OnRevivePoint() override { wasOn = isOn; }
    void OnRevive() override;

protected:
    void React(float seconds) override;

private:
    void Show(bool on);

    engine::Ref<CTSAnimation> anim;
    std::string onState, offState;
    float toggleDuration = 0.4f;       // seconds for which further signs are ignored
    bool isOn = false, wasOn = false;  // wasOn: state at the last checkpoint
};

/// Shows one of two objects, depending on the state of the sign. When the car is revived, the state at the last checkpoint is restored.
class GimmickEffectToggle : public GimmickBase, public IToggleTriggerTarget, public IReviveTarget {
    struct Description;

public:
    void OnSignTriggerToggle(bool on) override;
    void OnRevivePoint() override { wasOn = isOn; }
    void OnRevive() override { started = false, Show(wasOn); }

protected:
    void Start() override;
    void React(float seconds) override;

private:
    void Show(bool on);

    engine::Ref<engine::SceneObject> onState, offState;
    float toggleDuration = 0.4f;       // seconds for which further signs are ignored
    bool isOn = false, wasOn = false;  // wasOn: state at the last checkpoint
};

}  // namespace pimlo
