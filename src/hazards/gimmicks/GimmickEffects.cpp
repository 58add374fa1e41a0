/*
 * Drives decorations by signs: a sign calls Begin() and starts a clip or swaps objects, and
 * React() later ends the reaction. While `started` is set, further signs are dropped. The toggles
 * note their state at a checkpoint and go back to it on revival through Show(), which takes no
 * notice of `started`.
 */
#include "hazards/gimmicks/GimmickEffects.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(GimmickEffectAnimation) { FIELDS(anim, animName, destroyAfterSecond); }
DESCRIBE(GimmickEffectAnimationState) { FIELDS(anim, idleAnimName, playAnimName, actionAfterPlay, delay); }
DESCRIBE(GimmickEffectAnimationStateToggle) { FIELDS(anim, onState, offState, toggleDuration); }
DESCRIBE(GimmickEffectToggle) { FIELDS(onState, offState, toggleDuration); }

static void PlayAnew(const engine::Ref<CTSAnimation>& anim, const std::string& name) {
    if (!anim) return;
    anim->Stop();
    anim->Play(name);
}

// ---- GimmickEffectAnimation

void GimmickEffectAnimation::OnSignTriggerStart() {
    // Nothing in this class clears `started`, so the clip is started only once.
    if (started) return;
    Begin();
    if (anim) anim->Play(animName);
}

void GimmickEffectAnimation::React(float) {
    if (destroyAfterSecond > 0 && elapsed >= destroyAfterSecond) engine::world.Destroy(Owner());
}

// ---- GimmickEffectAnimationState

void GimmickEffectAnimationState::OnSignTriggerStart() {
    if (started) return;
    Begin();
    PlayAnew(anim, playAnimName);
}

void GimmickEffectAnimationState::React(float) {
    // With a delay of 0 the reaction never ends and later signs have no effect.
    if (delay <= 0 || elapsed < delay) return;
    if (actionAfterPlay == TYPE_ACTION_AFTER_PLAY::destroy) return engine::world.Destroy(Owner());
    // For `none`, too, `started` stays set, so the clip is not played again.
    if (actionAfterPlay != TYPE_ACTION_AFTER_PLAY::idle) return;
    PlayAnew(anim, idleAnimName);
    started = false;
}

// ---- toggles

void GimmickEffectAnimationStateToggle::OnSignTriggerToggle(bool on) {
    // Unlike GimmickEffectToggle, this does not compare the state: a repeated "on" after the
    // waiting time plays the clip again.
    if (started) return;
    Begin();
    Show(on);
}

void GimmickEffectAnimationStateToggle::Show(bool on) {
    isOn = on;
    PlayAnew(anim, on ? onState : offState);
}

void GimmickEffectAnimationStateToggle::OnRevive() {
    started = false;
    // An unchanged state leaves the current clip alone.
    if (isOn != wasOn) Show(wasOn);
}

void GimmickEffectAnimationStateToggle::React(float) {
    if (elapsed >= toggleDuration) started = false;
}

// Takes the first state from the scene, so a sign that asks for it does nothing.
void GimmickEffectToggle::Start() { isOn = onState && onState->IsActive(); }

void GimmickEffectToggle::OnSignTriggerToggle(bool on) {
    if (isOn == on || started) return;
    Begin();
    Show(on);
}

void GimmickEffectToggle::Show(bool on) {
    isOn = on;
    if (onState) onState->SetActive(on);
    if (offState) offState->SetActive(!on);
}

void GimmickEffectToggle::React(float) {
    if (elapsed >= toggleDuration) started = false;
}

}  // namespace pimlo
