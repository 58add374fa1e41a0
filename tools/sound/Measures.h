#pragma once
#include <string>
#include "sound/Sound.h"

namespace band {

/// What can be told of a finished sound without ears.
struct Measures {
    double seconds, whole, loudest;  // loudness in LUFS
    double phone;                    // decibels lost on a phone, whose speaker gives little below 350 Hz
    double peak, offset;             // decibels; offset: how far the wave lies off its middle
    double width;                    // 0 in the middle, 1 as much at the sides
    double edge;                     // how far the first and the last sample are from silence
    double seam;                     // the step from the last sample to the first, against the steps around it

    explicit Measures(const Stereo& sound);
    std::string Line(bool loop) const;
};

/// The strongest tone of a stretch, to a cent or two.
double FindPitch(const Stereo& sound, double start, double seconds);

}  // namespace band
