#pragma once
#include <string>
#include "hazards/gimmicks/GimmickBase.h"
#include "hazards/signs/TriggerTargets.h"
#include "world/track/ReviveTarget.h"

namespace pimlo {

class CTSAnimation;

/// Block that gives way when a sign starts it, and then disappears for good or comes back.
class SimpleGimmickBlock : public GimmickBlockBase, public IStartTriggerTarget {
    struct Description;

public:
    void OnSignTriggerStart() override;

protected:
    void React(float seconds) override;

private:
    engine::Ref<CTSAnimation> anim;
    std::string animName;
    float destroyAfterSecond = 0, restoreAfterSecond = 0;  // 0: never
};

/// Block that a sign switches on and off. When the car is revived, the state at the last checkpoint is restored.
class SwitchGimmickBlock : public GimmickBlockBase, public IToggleTriggerTarget, public IReviveTarget {
    struct Description;

public:
    void OnSignTriggerToggle(bool on) override;
    void OnRevivePoint() override { wasOn = isOn; }
    void OnRevive() override;

protected:
    void Start() override;
    void React(float seconds) override;

private:
    engine::Ref<engine::SceneObject> onState, offState;
    float toggleDuration = 0.4f;       // seconds for which further signs are ignored
    bool hasActiveDuration = false;    // solid only when it has come out completely, not at once
    bool isOn = false, wasOn = false;  // wasOn: state at the last checkpoint
};

}  // namespace pimlo
