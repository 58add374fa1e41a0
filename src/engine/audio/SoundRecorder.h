#pragma once
#include <sndfile.h>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>
#include "engine/audio/Speakers.h"

namespace engine {

class SoundStream;

/// Writes what would be heard to a file, step by step. For scripted runs, whose clock does not match that of a sound device.
class SoundRecorder {
public:
    explicit SoundRecorder(const std::string& file);  // a .wav file; samples are not limited, so that one can see what is too loud
    ~SoundRecorder();

    Speakers::Voice Play(const SoundClip& clip, bool loop, float volume);
    void SetVolume(Speakers::Voice voice, float to) { voices[voice - 1].volume = to; }
    void SetLoop(Speakers::Voice voice, bool on) { voices[voice - 1].loop = on; }
    void Stop(Speakers::Voice voice) { voices[voice - 1].isEnding = true; }
    void Advance(float seconds);

private:
    static constexpr int RATE = 48000;  // samples per second in all our sounds
    struct Sounding {
        std::unique_ptr<SoundStream> stream;
        float volume = 1;
        std::optional<float> heard;  // its volume in the last step; glides to the new one, as on a sound device, because a jump would click
        bool loop = false, isEnding = false;
    };
    std::vector<Sounding> voices;
    std::vector<std::int16_t> read;
    std::vector<float> mix;
    double owed = 0;  // fraction of a sample left over from the last step
    SNDFILE* file;
};

}  // namespace engine
