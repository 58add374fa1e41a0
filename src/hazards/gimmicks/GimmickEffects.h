#pragma once
#include <string>
#include "hazards/gimmicks/GimmickBase.h"
#include "hazards/signs/TriggerTargets.h"

namespace pimlo {

class CTSAnimation;

// Decorations that answer the player. None of them is in anybody's way.

/// Plays a clip once, and may vanish.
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

/// Plays a clip, and goes back to its rest.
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
    float delay = 1;  // seconds until then; 0: it never comes
};

/// Plays one of two clips, as a sign wants it.
class GimmickEffectAnimationStateToggle : public GimmickBase, public IToggleTriggerTarget {
    struct Description;

public:
    void OnSignTriggerToggle(bool on) override;

protected:
    void React(float seconds) override;

private:
    engine::Ref<CTSAnimation> anim;
    std::string onState, offState;
    float toggleDuration = 0.4f;  // until it hears the next sign
};

/// Shows one of two looks.
class GimmickEffectToggle : public GimmickBase, public IToggleTriggerTarget {
    struct Description;

public:
    void OnSignTriggerToggle(bool on) override;

protected:
    void Start() override;
    void React(float seconds) override;

private:
    engine::Ref<engine::SceneObject> onState, offState;
    float toggleDuration = 0.4f;
    bool isOn = false;
};

}  // namespace pimlo
