/*
 * Passes the car's visits on to other objects. Both signs gather the matching components of
 * targetList on Awake, and InitTriggerTargets() repeats this for a list filled later.
 * SignTriggerStart starts its targets on entry or after a stay; SignTriggerToggle flips isOn,
 * shows it and reports it to its targets.
 */
#include "hazards/signs/SignTriggers.h"
#include "core/Game.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignTriggerStart) { FIELDS(triggerType, duration, targetList); }

DESCRIBE(SignTriggerToggle) { FIELDS(isOn, onState, offState, targetList); }

/// Collects the first T component of each object, and skips objects without one.
template <class T>
static void Collect(const std::vector<engine::Ref<engine::SceneObject>>& objects, std::vector<engine::Ref<T>>& targets) {
    targets.clear();
    for (const auto& object : objects) {
        if (T* target = object ? object->Get<T>() : nullptr) targets.push_back(target);
    }
}

void SignTriggerStart::Awake() {
    SignBase::Awake();
    InitTriggerTargets();
}
void SignTriggerStart::InitTriggerTargets() { Collect(targetList, triggerTargetList); }

void SignTriggerStart::StartTargets() {
    for (const auto& target : triggerTargetList) {
        if (target) target->OnSignTriggerStart();
    }
}

void SignTriggerStart::OnSignAction(CarActor&) {
    // For stay, the entry itself starts nothing; OnSignActionStay() does the work.
    if (triggerType != TYPE_TRIGGER::once || targetList.empty()) return;
    touchCount++;
    StartTargets();
}

void SignTriggerStart::OnSignActionStay(CarActor&) {
    if (triggerType != TYPE_TRIGGER::stay || targetList.empty()) return;
    // Reset() clears elapsed on entry, so visits don't add up: with a duration of 1, two stays of
    // 0.6 seconds start nothing.
    elapsed += Game::DeltaTime();
    if (elapsed < duration) return;
    // Makes OnTriggerStay() ignore the car until it enters again, so the targets start once per
    // visit.
    triggerEntered = false;
    StartTargets();
}

void SignTriggerToggle::Awake() {
    SignBase::Awake();
    InitTriggerTargets();
}
void SignTriggerToggle::InitTriggerTargets() {
    Collect(targetList, triggerTargetList);
    ShowState();
}

void SignTriggerToggle::ShowState() {
    if (!onState || !offState) return;
    onState->SetActive(isOn);
    offState->SetActive(!isOn);
}

void SignTriggerToggle::OnRevive() {
    // The targets get no call here, because the roads among them restore their own state.
    isOn = wasOn;
    ShowState();
}

void SignTriggerToggle::OnSignAction(CarActor&) {
    if (targetList.empty()) return;
    isOn = !isOn;
    touchCount++;
    ShowState();
    for (const auto& target : triggerTargetList) {
        if (target) target->OnSignTriggerToggle(isOn);
    }
}

}  // namespace pimlo
