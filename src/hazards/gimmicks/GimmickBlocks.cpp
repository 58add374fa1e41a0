#include "hazards/gimmicks/GimmickBlocks.h"
#include <limits>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(SimpleGimmickBlock) { FIELDS(anim, animName, destroyAfterSecond, restoreAfterSecond); }
DESCRIBE(SwitchGimmickBlock) { FIELDS(onState, offState, toggleDuration, hasActiveDuration); }

// ---- gives way

void SimpleGimmickBlock::OnSignTriggerStart() {
    if (started) return;
    Begin();
    if (anim) anim->Play(animName);
    InitColliderMove(colliderPosOrig + colliderMoveAmount, false);
}

void SimpleGimmickBlock::React(float seconds) {
    GimmickBlockBase::React(seconds);
    if (destroyAfterSecond > 0 && elapsed >= destroyAfterSecond) return engine::world.Destroy(Owner());
    if (restoreAfterSecond <= 0 || elapsed < restoreAfterSecond) return;
    ResetCollider();
    started = false;
}

// ---- is switched

void SwitchGimmickBlock::Start() {
    GimmickBlockBase::Start();
    isOn = wasOn = onState && onState->IsActive();
    if (!isOn) SetColliderEnabled(false);
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::CHECK_POINT, this, &SwitchGimmickBlock::OnCheckPoint);
    G::ED->AddEventListener(PimloEventType::BATTERY_REVIVE_SHOW, this, &SwitchGimmickBlock::OnRevive);
    G::ED->AddEventListener(PimloEventType::REVIVE, this, &SwitchGimmickBlock::OnRevive);
}

/// At once: the car may come back right before it.
void SwitchGimmickBlock::OnRevive(EGameEvent&) {
    started = false;
    OnSignTriggerToggle(wasOn);
    elapsed = std::numeric_limits<float>::max();
    if (started) React(0);
}

void SwitchGimmickBlock::OnSignTriggerToggle(bool on) {
    if (isOn == on || started) return;
    Begin();
    isOn = on;
    if (onState) onState->SetActive(on);
    if (offState) offState->SetActive(!on);
    InitColliderMove(on ? colliderPosOrig : colliderPosOrig + colliderMoveAmount, on);
    if (on && !hasActiveDuration) SetColliderEnabled(true);
}

void SwitchGimmickBlock::React(float seconds) {
    GimmickBlockBase::React(seconds);
    if (elapsed >= toggleDuration) started = false;
}

}  // namespace pimlo
