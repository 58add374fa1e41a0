#pragma once
#include <string>
#include "sound/Sound.h"

namespace band {

/// Measurements of a finished sound.
struct Measures {
    double seconds, whole, loudest;  // loudness in LUFS
    double phone;                    // change in decibels on a phone, whose speaker plays little below 350 Hz
    double peak, offset;             // in decibels; offset is the wave's mean (DC offset)
    double width;                    // 0 = mono, 1 = as much at the sides as in the middle
    double edge;                     // the larger of the first and the last sample; more than silence makes a click
    double seam;                     // for loops: step from the last sample to the first, relative to the usual steps

    explicit Measures(const Stereo& sound);
    std::string Line(bool loop) const;
};

/// Returns the pitch of the strongest tone in a part of a sound, accurate to a cent or two.
double FindPitch(const Stereo& sound, double start, double seconds);

}  // namespace band
