/*
 * Holds null-tolerant helpers for engine animations and three small components that start sounds
 * or clips. The components take their settings from described fields, and some of their methods
 * are also described as operations, which can be called by name.
 */
#include "world/timing/AnimationPlayers.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/SoundClip.h"
#include "engine/base/Log.h"
#include "engine/motion/Animation.h"
#include "engine/template/Describe.h"

namespace pimlo {

std::vector<std::string> AnimationExtensions::GetAnimationNames(engine::Animation* anim) {
    std::vector<std::string> names;
    if (!anim) return names;
    for (const auto& state : anim->States()) names.emplace_back(state->Name());
    return names;
}

void AnimationExtensions::SetSpeed(engine::Animation* anim, float speed) {
    if (!anim) return;
    for (const auto& state : anim->States()) state->speed = speed;
}

void AnimationExtensions::SetSpeed(engine::Animation* anim, std::string_view name, float speed) {
    if (engine::AnimationState* state = anim ? anim->Find(name) : nullptr) state->speed = speed;
}

// ----

DESCRIBE(AniSoundEventListener) {
    FIELDS(soundList);
    OPERATIONS(PlaySound, PlaySoundAt);
}

void AniSoundEventListener::Awake() {
    if (soundList.empty()) engine::Log::Error("There is no sound");
    audioSource = Owner().Get<engine::AudioSource>();
}

void AniSoundEventListener::PlaySoundAt(int index) {
    // The index can come from an animation event, so it is checked here. This also covers
    // PlaySound() with an empty list.
    if (!audioSource || index < 0 || index >= int(soundList.size())) return;
    // One source serves all sounds, so each new sound takes the place of the previous clip.
    audioSource->clip = soundList[index];
    audioSource->Play();
}

// ----

DESCRIBE(AnimationPlayerWithDelay) {
    FIELDS(delay, ani);
    OPERATIONS(PlayAni);
}

// The call is made by name: renaming PlayAni() means changing this string and OPERATIONS as well.
void AnimationPlayerWithDelay::Start() { CallLater("PlayAni", delay); }
void AnimationPlayerWithDelay::PlayAni() {
    // The animation may have gone during the delay.
    if (ani) ani->Play();
}

DESCRIBE(AnimationPlayerWithStop) { FIELDS(cut, ani); }

void AnimationPlayerWithStop::Start() {
    if (!ani) return;
    ani->Play(cut);
    ani->Sample();
}

}  // namespace pimlo
