#pragma once
#include <cstdint>
#include <string>

namespace engine {

class SoundClip;

/// The sound output. Until it is open, and on machines without a device, all calls do nothing. Whether and how long an AudioSource plays
/// does not depend on it.
class Speakers {
public:
    static bool Open();
    static void Record(const std::string& file);  // writes to a file instead of using a device
    static void Close();
    static void Advance(float seconds);  // every frame, for the recording; devices have a clock of their own

    static void Load(const SoundClip& clip);
    static void Unload(const SoundClip& clip);

    /// A sound that is being played; 0 = none. If all voices are in use, a new sound is not heard.
    using Voice = std::uint32_t;
    static Voice Play(const SoundClip& clip, bool loop, float volume);
    static void SetVolume(Voice voice, float volume);
    static void SetLoop(Voice voice, bool loop);
    static void SetPaused(Voice voice, bool paused);  // for devices; recordings stand still while no frames run
    static void Stop(Voice voice);
};

}  // namespace engine
