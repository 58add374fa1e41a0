#pragma once
#include <cstdint>
#include <string>

namespace engine {

class SoundClip;

/// The way to the ear. Until it is open, and on machines without a device, every call is harmless and nothing is heard;
/// who plays what, and for how long, does not depend on it.
class Speakers {
public:
    static bool Open();
    static void Record(const std::string& file);  // in place of a device
    static void Close();
    static void Advance(float seconds);  // every frame; devices have a clock of their own

    static void Load(const SoundClip& clip);
    static void Unload(const SoundClip& clip);

    /// A sound being heard; 0 is none. When all are taken, a new sound stays unheard.
    using Voice = std::uint32_t;
    static Voice Play(const SoundClip& clip, bool loop, float volume);
    static void SetVolume(Voice voice, float volume);
    static void SetLoop(Voice voice, bool loop);
    static void SetPaused(Voice voice, bool paused);
    static void Stop(Voice voice);
};

}  // namespace engine
