#pragma once
#include "engine/audio/SoundClip.h"
#include "engine/audio/Speakers.h"
#include "engine/scene/Component.h"

namespace engine {

/// Plays one clip at a time. Deactivating its object ends the sound. Whether it plays depends only on the real time of frames, not on a
/// sound device, so that runs without a device and scripted runs behave the same. Time in the background does not count.
class AudioSource : public Component {
    struct Description;

public:
    Ref<SoundClip> clip;
    bool ignoreListenerVolume = false;

    /// Starts from the beginning, even if it is playing.
    void Play();
    void Stop();
    bool IsPlaying() const;
    double Time() const;    // seconds since the clip's beginning; 0 when nothing plays
    static void StepAll();  // called every frame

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
    void ShareWithCopies();
    float HeardVolume() const;
    void Hear();  // passes the current volume on to the speakers

    float volume = 1;
    bool loop = false;
    bool playOnAwake = false;  // plays at every activation
    float reach = 0;           // distance from the listener at which it becomes silent, in blocks; 0 = equally loud everywhere

    double startedAt = -1;  // time on the audio clock; -1 = stopped
    float share = 1;        // of its volume, if copies of the clip have started in the same frame
    Speakers::Voice voice = 0;
};

}  // namespace engine
