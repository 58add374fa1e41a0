#pragma once
#include "sound/Sound.h"

namespace band {

/// Perceived loudness of a sound in LUFS, measured as in ITU-R BS.1770.
class Loudness {
public:
    explicit Loudness(const Stereo& sound);

    /// Of the loudest 0.4 seconds: used for effects.
    double Loudest() const;
    double LoudestAt() const;  // seconds
    /// Of the whole without its pauses: used for music and ambient beds.
    double Whole() const;

private:
    double Mean(size_t from) const;
    double MeanAbove(double gate) const;
    std::vector<double> energy;  // of every tenth of a second
};

}  // namespace band
