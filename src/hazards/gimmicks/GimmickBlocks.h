#pragma once
#include <string>
#include "hazards/gimmicks/GimmickBase.h"
#include "hazards/signs/TriggerTargets.h"
#include "world/track/ReviveTarget.h"

namespace pimlo {

class CTSAnimation;

/// Gives way when a sign starts it, and vanishes or comes back.
class SimpleGimmickBlock : public GimmickBlockBase, public IStartTriggerTarget {
    struct Description;

public:
    void OnSignTriggerStart() override;

protected:
    void React(float seconds) override;

private:
    engine::Ref<CTSAnimation> anim;
    std::string animName;
    float destroyAfterSecond = 0, restoreAfterSecond = 0;  // 0: it does not
};

/// There or not, as a sign wants it. Who dies finds it as it was at the last checkpoint.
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
    float toggleDuration = 0.4f;     // until it hears the next sign
    bool hasActiveDuration = false;  // one can stand on it only when it has come out
    bool isOn = false, wasOn = false;
};

}  // namespace pimlo
