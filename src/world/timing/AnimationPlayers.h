#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Animation;
class AudioSource;
class SoundClip;
}  // namespace engine

namespace pimlo {

/// Helpers for engine::Animation that do nothing if it is null.
struct AnimationExtensions {
    static std::vector<std::string> GetAnimationNames(engine::Animation* anim);
    static void SetSpeed(engine::Animation* anim, float speed);  // of all its clips
    static void SetSpeed(engine::Animation* anim, std::string_view name, float speed);
};

/// Plays sounds when events of animation clips call its operations.
class AniSoundEventListener : public engine::Component {
    struct Description;

public:
    void PlaySound() { PlaySoundAt(0); }
    void PlaySoundAt(int index);

protected:
    void Awake() override;

private:
    std::vector<engine::Ref<engine::SoundClip>> soundList;
    engine::Ref<engine::AudioSource> audioSource;
};

/// Plays a model's default clip after a delay.
class AnimationPlayerWithDelay : public engine::Component {
    struct Description;

public:
    void PlayAni();

protected:
    void Start() override;

private:
    float delay = 0;  // seconds
    engine::Ref<engine::Animation> ani;
};

/// Starts a clip and applies its first pose in the same frame.
class AnimationPlayerWithStop : public engine::Component {
    struct Description;

protected:
    void Start() override;

private:
    std::string cut;
    engine::Ref<engine::Animation> ani;
};

}  // namespace pimlo
