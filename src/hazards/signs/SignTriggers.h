#pragma once
#include <vector>
#include "hazards/signs/SignBase.h"
#include "hazards/signs/TriggerTargets.h"
#include "world/track/ReviveTarget.h"

namespace pimlo {

/// Starts its targets (obstacles, moving blocks, gimmicks) when the car enters, or after it has stayed for a while.
class SignTriggerStart : public SignBase {
    struct Description;

public:
    SignTriggerStart() : SignBase(Acts::onEntry) {}
    void InitTriggerTargets();  // call after filling targetList

    bool GetCheckDirection() override { return false; }
    void Reset(CarActor&) override { elapsed = 0; }
    void OnSignAction(CarActor& car) override;
    void OnSignActionStay(CarActor& car) override;

    TYPE_TRIGGER triggerType = TYPE_TRIGGER::once;
    float duration = 0;  // seconds that the car has to stay, for TYPE_TRIGGER::stay
    std::vector<engine::Ref<engine::SceneObject>> targetList;

protected:
    void Awake() override;

private:
    void StartTargets();

    std::vector<engine::Ref<IStartTriggerTarget>> triggerTargetList;
    float elapsed = 0;
};

/// Switches its targets on and off in turn. When the car is revived, the state at the last checkpoint is restored; roads switched by
/// the sign do the same.
class SignTriggerToggle : public SignBase, public IReviveTarget {
    struct Description;

public:
    SignTriggerToggle() : SignBase(Acts::onEntry) {}
    void InitTriggerTargets();  // call after filling targetList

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
    bool wasOn = false;  // state at the last checkpoint
};

}  // namespace pimlo
