/*
 * Repeats a cycle of waiting, showing the effect and hiding it, timed by the game clock. The
 * effect starts hidden. LazyStart() fetches the collider and begins the loop; from then on
 * OnEnable() starts the cycle afresh.
 */
#include "world/timing/ParticleTimer.h"
#include "core/time/CTSDeltaTimer.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ParticleTimer) { FIELDS(autoStart, startDelay, duration, endDelay, effect); }

void ParticleTimer::Awake() {
    if (effect) effect->SetActive(false);
}

void ParticleTimer::OnEnable() {
    if (startEffectLoop) StartEffectLoop();
}

void ParticleTimer::LazyStart() {
    refCollider = Owner().Get<engine::Collider>();
    StartEffectLoop();
}

void ParticleTimer::StartEffectLoop() {
    // Ends a loop that may still be running, so that two loops never switch the same effect.
    StopRoutine("Loop");
    startEffectLoop = true;
    StartRoutine(Loop());
}

engine::Routine ParticleTimer::Loop() {
    for (;;) {
        co_await CTSWaitForSeconds(startDelay);
        Show(true);
        co_await CTSWaitForSeconds(duration);
        Show(false);
        co_await CTSWaitForSeconds(endDelay);
    }
}

void ParticleTimer::Show(bool on) {
    if (effect) effect->SetActive(on);
    if (refCollider) refCollider->SetEnabled(on);
}

}  // namespace pimlo
