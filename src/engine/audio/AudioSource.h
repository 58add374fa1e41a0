#pragma once
#include "engine/audio/SoundClip.h"
#include "engine/audio/Speakers.h"
#include "engine/scene/Component.h"

namespace engine {

/// Plays one clip at a time. Hiding its object cuts the sound. Whether it plays is decided by the frame's real time alone,
/// so that a run without speakers, or one driven by a script, goes the same way; the background does not count.
class AudioSource : public Component {
    struct Description;

public:
    Ref<SoundClip> clip;
    bool ignoreListenerVolume = false;

    /// From the beginning, also while it plays.
    void Play();
    void Stop();
    bool IsPlaying() const;
    double Time() const;    // seconds since the clip's beginning; 0 when nothing plays
    static void StepAll();  // every frame

    float Volume() const { return volume; }
    void SetVolume(float to);  // kept within 0..1
    bool IsLooping() const { return loop; }
    void SetLooping(bool on);

protected:
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void OnApplicationPause(bool paused) override;

private:
    friend class AudioListener;
    float HeardVolume() const;
    void Hear();  // brings the speakers up to date

    float volume = 1;
    bool loop = false;
    bool playOnAwake = false;  // at every activation
    float reach = 0;           // blocks from the listener to silence; 0: heard everywhere

    double startedAt = -1;  // on the audio clock; below 0: stopped
    Speakers::Voice voice = 0;
};

}  // namespace engine
