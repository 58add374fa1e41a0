/*
 * Runs the firing rhythm of an obstacle as a routine, either tied to the cycles of an animation or
 * at plain intervals. LazyStart() and OnEnable() lead to Begin(), which picks the routine, and
 * both routines fire through FireProjectile(). The flag started guards against a second start and
 * also ends the animated loop. A lever changes isOn, and a revive returns to the state saved at
 * the checkpoint.
 */
#include "hazards/obstacles/ObstacleControl.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/extensions/TransformExtensions.h"
#include "core/time/CTSDeltaTimer.h"
#include "data/pools/ObjectPool.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "hazards/obstacles/Obstacle.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

using engine::Frames;
using engine::SceneObject;

DESCRIBE(ObstacleControl) {
    FIELDS(loop, useAnimation, anim, aniSpeed, aniDelay, aniDuration, useShooting, projectile, pivot, shootDelay, shootDuration, particle,
           sfxEffectStart, sfxEffectFire);
}

void ObstacleControl::Awake() {
    if (projectile) ObjectPool::CreatePool(projectile.Get(), PROJECTILE_COUNT);
    // The list ends with this method, so a listener must not keep the pointer to it.
    const std::vector<SoundType> sounds{sfxEffectStart, sfxEffectFire};
    G::DispatchEvent(EventCreator::InitObstacleControl(&sounds));
}

void ObstacleControl::InitPool(engine::Template& to) {
    projectile = &to;
    ObjectPool::CreatePool(&to, PROJECTILE_COUNT);
    usePool = true;
}

void ObstacleControl::LazyStart() {
    // Repeated starts are ignored, so the rhythm doesn't begin anew.
    if (started || (!useAnimation && !useShooting)) return;
    started = true;
    Begin();
}

/// Restarts the rhythm of a control that was hidden.
void ObstacleControl::OnEnable() {
    if (started) Begin();
}

void ObstacleControl::Begin() {
    // An animated control that was switched off may still be finishing its cycle. If it is
    // switched on again, two rhythms would otherwise fire side by side.
    StopRoutine(rhythm);
    rhythm = StartRoutine(useAnimation ? RunAnimation() : RunShooting());
}

void ObstacleControl::OnSignTriggerToggle(bool on) {
    isOn = on;
    if (on) return LazyStart();
    started = false;
    if (!useAnimation) StopRoutine(rhythm);  // an animated one completes its cycle, since it may already swell for a shot
}

/// Follows its lever, which a revive resets.
void ObstacleControl::OnRevive() {
    if (isOn != wasOn) OnSignTriggerToggle(wasOn);
}

engine::Routine ObstacleControl::RunAnimation() {
    while (!Game::isReady) co_await Frames{1};
    anim->SetSpeed(aniSpeed);
    if (aniDelay > 0) co_await CTSWaitForSeconds(aniDelay);
    // Splits the cycle around the shot. A shootDelay of 1 and an aniDuration of 3 give 1 second
    // before and 2 after. A delay of 4 gives 4 and 0, so it lengthens the cycle.
    const float before = useShooting ? std::max(shootDelay, 0.f) : 0, after = std::max(aniDuration - before, 0.f);
    while (started) {
        anim->Play();
        if (before > 0) co_await CTSWaitForSeconds(before);
        if (useShooting) FireProjectile();
        if (after > 0) co_await CTSWaitForSeconds(after);
        // A cycle without length must still wait a frame, or the loop would never give control
        // back.
        if (before + after <= 0) co_await Frames{1};
        if (!loop) started = false;
    }
}

engine::Routine ObstacleControl::RunShooting() {
    if (shootDelay > 0) co_await CTSWaitForSeconds(shootDelay);
    do {
        // The interval also precedes the first shot: with the defaults it comes after 1 + 5 = 6
        // seconds, the next ones every 5.
        co_await CTSWaitForSeconds(shootDuration);
        FireProjectile();
    } while (loop);
    started = false;
}

void ObstacleControl::FireProjectile() {
    if (!projectile || !pivot) return;
    SceneObject& shot = usePool ? ObjectPool::Spawn(*projectile) : projectile->Instantiate();
    // As a sibling of the obstacle, the shot doesn't follow the obstacle's own movement.
    shot.SetParent(Owner().Parent());
    shot.Place(pivot->Position(), pivot->Rotation());
    if (auto* obstacle = shot.Get<Obstacle>()) {
        if (usePool) obstacle->UsePool();
        obstacle->LazyStartMoving();
    }
    if (particle) ShowAnew(*particle);
}

}  // namespace pimlo
