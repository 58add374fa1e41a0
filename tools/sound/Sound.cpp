/*
 * Resizes, mixes into, scales and measures both channels of a sound together, because Size() reads
 * the length from the left one alone.
 */
#include "sound/Sound.h"

namespace band {

void Stereo::Resize(size_t frames) {
    left.resize(frames);
    right.resize(frames);
}

void Stereo::Add(size_t at, float l, float r) {
    // A frame past the end is dropped; the sound does not grow.
    if (at >= Size()) return;
    left[at] += l;
    right[at] += r;
}

void Stereo::Scale(double gain) {
    for (auto* channel : Channels())
        for (float& sample : *channel) sample *= float(gain);
}

double Stereo::Peak() const {
    float peak = 0;
    for (auto* channel : Channels())
        for (float sample : *channel) peak = std::max(peak, std::abs(sample));
    return peak;
}

}  // namespace band
