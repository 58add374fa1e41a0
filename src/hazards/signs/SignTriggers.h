#pragma once
#include <vector>
#include "hazards/signs/SignBase.h"
#include "hazards/signs/TriggerTargets.h"
#include "world/track/ReviveTarget.h"

namespace pimlo {

/// Starts obstacles, moving blocks and gimmicks when the car comes, or after it has stayed for a while. Who dies finds it unpressed:
/// lifts wait for it again.
class SignTriggerStart : public SignBase, public IReviveTarget {
    struct Description;

public:
    SignTriggerStart() : SignBase(Acts::onEntry) {}
    void InitTriggerTargets();  // after targetList was filled

    bool GetCheckDirection() override { return false; }
    void Reset(CarActor&) override { elapsed = 0; }
    void OnSignAction(CarActor& car) override;
    void OnSignActionStay(CarActor& car) override;
    void OnRevive() override { ChangeActionState(-1); }

    TYPE_TRIGGER triggerType = TYPE_TRIGGER::once;
    float duration = 0;  // seconds of stay
    std::vector<engine::Ref<engine::SceneObject>> targetList;

protected:
    void Awake() override;

private:
    void StartTargets();

    std::vector<engine::Ref<IStartTriggerTarget>> triggerTargetList;
    float elapsed = 0;
};

/// Switches its targets on and off in turn. Who dies finds it as it was at the last checkpoint, and so are the roads that hear it.
class SignTriggerToggle : public SignBase, public IReviveTarget {
    struct Description;

public:
    SignTriggerToggle() : SignBase(Acts::onEntry) {}
    void InitTriggerTargets();

    bool GetCheckDirection() override { return false; }
    void OnSignAction(CarActor& car) override;
    void OnRevivePoint() override { wasOn = isOn; }
    void OnRevive() override;

    bool isOn = false;
    engine::Ref<engine::SceneObject> onState, offState;
    std::vector<engine::Ref<engine::SceneObject>> targetList;

protected:
    void Awake() override;

private:
    void ShowState();

    std::vector<engine::Ref<IToggleTriggerTarget>> triggerTargetList;
    bool wasOn = false;
};

}  // namespace pimlo
