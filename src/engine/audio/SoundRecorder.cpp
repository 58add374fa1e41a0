/*
 * Mixes all playing voices into a float WAV file, at the pace of the caller's steps instead of a
 * device clock. Play puts a stream into a free slot, the setters change that slot, and Advance
 * reads, scales and sums the slots that have a stream.
 */
#include "engine/audio/SoundRecorder.h"
#include <algorithm>
#include <cmath>
#include <limits>
#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundStream.h"

namespace engine {

SoundRecorder::SoundRecorder(const std::string& name) {
    SF_INFO info{.frames = 0, .samplerate = RATE, .channels = 2, .format = SF_FORMAT_WAV | SF_FORMAT_FLOAT, .sections = 0, .seekable = 0};
    file = sf_open(name.c_str(), SFM_WRITE, &info);
}

SoundRecorder::~SoundRecorder() {
    if (file) sf_close(file);
}

Speakers::Voice SoundRecorder::Play(const SoundClip& clip, bool loop, float volume) {
    auto free = std::ranges::find_if(voices, [](const Sounding& voice) { return !voice.stream; });
    if (free == voices.end()) free = voices.emplace(voices.end());
    *free = {std::make_unique<SoundStream>(clip.File()), volume, {}, loop};
    return Speakers::Voice(free - voices.begin() + 1);
}

void SoundRecorder::Advance(float seconds) {
    // A step of 0.01001 seconds owes 480.48 frames: 480 are written and 0.48 is carried over, so
    // that rounding does not add up over many steps.
    owed += double(seconds) * RATE;
    const auto frames = std::size_t(owed);
    owed -= double(frames);
    mix.assign(frames * 2, 0);
    for (Sounding& voice : voices) {
        if (!voice.stream) continue;
        read.resize(frames * 2);
        voice.stream->Read(read, voice.loop);
        // A new voice has no last volume and so starts without a glide. An ending one glides to 0
        // within this step and is released after it.
        const float to = voice.isEnding ? 0 : voice.volume, from = voice.heard.value_or(to);
        voice.heard = to;
        constexpr float full = std::numeric_limits<std::int16_t>::max();
        for (std::size_t i = 0; i < read.size(); ++i) mix[i] += float(read[i]) / full * std::lerp(from, to, float(i) / float(mix.size()));
        if (voice.isEnding) voice.stream.reset();
    }
    if (file) sf_writef_float(file, mix.data(), sf_count_t(frames));
}

}  // namespace engine
