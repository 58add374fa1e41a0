/*
 * Turns signs into block movements. Both blocks ignore signs while `started` is set, begin a
 * collider move and let the base class carry it out; their own React() then decides when the
 * reaction ends.
 */
#include "hazards/gimmicks/GimmickBlocks.h"
#include <limits>
#include <utility>
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(SimpleGimmickBlock) { FIELDS(anim, animName, destroyAfterSecond, restoreAfterSecond); }
DESCRIBE(SwitchGimmickBlock) { FIELDS(onState, offState, toggleDuration, hasActiveDuration); }

// ---- SimpleGimmickBlock

void SimpleGimmickBlock::OnSignTriggerStart() {
    if (started) return;
    Begin();
    if (anim) anim->Play(animName);
    InitColliderMove(colliderPosOrig + colliderMoveAmount, false);
}

void SimpleGimmickBlock::React(float seconds) {
    GimmickBlockBase::React(seconds);
    if (destroyAfterSecond > 0 && elapsed >= destroyAfterSecond) return engine::world.Destroy(Owner());
    // Without a restore time `started` stays set, so the block reacts only once.
    if (restoreAfterSecond <= 0 || elapsed < restoreAfterSecond) return;
    ResetCollider();
    started = false;
}

// ---- SwitchGimmickBlock

void SwitchGimmickBlock::Start() {
    GimmickBlockBase::Start();
    isOn = onState && onState->IsActive();
    if (!isOn) SetColliderEnabled(false);
}

/// Restores the state without a transition, because the car may come back right in front of the block.
void SwitchGimmickBlock::OnRevive() {
    // Cleared first, or OnSignTriggerToggle() would ignore the call.
    const bool wasMoving = std::exchange(started, false);
    OnSignTriggerToggle(wasOn);
    // The largest float exceeds both durations, so a single React(0) ends the move and clears
    // `started`.
    elapsed = std::numeric_limits<float>::max();
    // An interrupted move is finished even if the state already matches.
    if (started || wasMoving) React(0);
}

void SwitchGimmickBlock::OnSignTriggerToggle(bool on) {
    if (isOn == on || started) return;
    Begin();
    isOn = on;
    if (onState) onState->SetActive(on);
    if (offState) offState->SetActive(!on);
    InitColliderMove(on ? colliderPosOrig : colliderPosOrig + colliderMoveAmount, on);
    // Must follow InitColliderMove(), which has just disabled the collider.
    if (on && !hasActiveDuration) SetColliderEnabled(true);
}

void SwitchGimmickBlock::React(float seconds) {
    GimmickBlockBase::React(seconds);
    // Should not be shorter than the collider's move, which would stop halfway.
    if (elapsed >= toggleDuration) started = false;
}

}  // namespace pimlo
