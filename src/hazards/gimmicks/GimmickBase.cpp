/*
 * Runs the timed reactions of track gimmicks. Once a subclass has called Begin(), Update() adds up
 * game time and calls React() until `started` is cleared. For blocks, InitColliderMove() notes
 * start, goal and final state, and React() slides the collider between them.
 */
#include "hazards/gimmicks/GimmickBase.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(GimmickBase) { FIELDS(sfxEffect); }
DESCRIBE(GimmickBlockBase) { FIELDS(colliderMoveAmount, colliderToggleAfterSecond); }

void GimmickBase::Awake() {
    // Lives only until Awake() returns, so a handler must not keep the pointer.
    const std::vector<SoundType> sounds{sfxEffect};
    G::DispatchEvent(EventCreator::InitGimmick(&sounds));
}

void GimmickBase::Update() {
    if (!started || Game::isPaused) return;
    elapsed += Game::DeltaTime();
    React(Game::DeltaTime());
}

// ---- GimmickBlockBase

void GimmickBlockBase::Start() {
    compCollider = Owner().Get<engine::BoxCollider>();
    if (compCollider) colliderPosOrig = compCollider->Centre();
}

void GimmickBlockBase::SetColliderEnabled(bool on) {
    if (compCollider) compCollider->SetEnabled(on);
}

void GimmickBlockBase::InitColliderMove(Vec3 to, bool isThereAtLast) {
    // Starts from the current centre, which need not be the original one.
    colliderPosFrom = compCollider ? compCollider->Centre() : Vec3(0);
    colliderPosTo = to;
    colliderActiveState = isThereAtLast;
    SetColliderEnabled(!isThereAtLast);
}

void GimmickBlockBase::React(float) {
    if (!compCollider) return;
    // Share of the move done: 0.15 of 0.3 seconds gives 0.5. A duration of 0 finishes at once.
    const float way = colliderToggleAfterSecond > 0 ? std::min(elapsed / colliderToggleAfterSecond, 1.f) : 1;
    // Exact comparison works because std::min returns the 1 itself.
    if (way == 1) SetColliderEnabled(colliderActiveState);
    compCollider->SetCentre(engine::Lerp(colliderPosFrom, colliderPosTo, way));
}

void GimmickBlockBase::ResetCollider() {
    if (compCollider) compCollider->SetCentre(colliderPosOrig);
    SetColliderEnabled(!colliderActiveState);
}

}  // namespace pimlo
