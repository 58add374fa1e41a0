#pragma once
#include "sound/Sound.h"

namespace band {

/// How loud a sound is to an ear, as broadcasters measure it (ITU-R BS.1770), in LUFS.
class Loudness {
public:
    explicit Loudness(const Stereo& sound);

    /// The loudest 0.4 seconds: right for effects.
    double Loudest() const;
    double LoudestAt() const;  // seconds
    /// Of the whole, pauses left out: right for music and beds.
    double Whole() const;

private:
    double Mean(size_t from) const;
    double MeanAbove(double gate) const;
    std::vector<double> energy;  // of every tenth of a second
};

}  // namespace band
