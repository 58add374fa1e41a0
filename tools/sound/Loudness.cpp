/*
 * Filters each channel as the ear weighs it and stores the energy of every tenth of a second. All
 * results come from windows of four neighbouring tenths: the loudest one, or a mean over those
 * that pass a gate.
 */
#include "sound/Loudness.h"

namespace band {
namespace {

// The floor gives silence about -120.7 instead of the logarithm of zero.
double Level(double energy) { return -.691 + 10 * std::log10(std::max(energy, 1e-12)); }

/// The standard's two filters, which raise high tones and remove the lowest. Their constants are for 48000 samples a second.
class EarFilter {
public:
    double Run(double x) {
        double y = 1.53512485958697 * x + s0;
        // Each state takes the old value of the next one, so the order of these lines matters.
        s0 = -2.69169618940638 * x + 1.69065929318241 * y + s1;
        s1 = 1.19839281085285 * x - .73248077421585 * y;
        double z = y + s2;
        s2 = -2 * y + 1.99004745483398 * z + s3;
        s3 = y - .99007225036621 * z;
        return z;
    }

private:
    double s0 = 0, s1 = 0, s2 = 0, s3 = 0;
};

constexpr size_t window = 4;  // in tenths of a second

}  // namespace

Loudness::Loudness(const Stereo& sound) {
    constexpr size_t tenth = size_t(sampleRate / 10);
    // Rounds up, so that a last, incomplete tenth has an entry too.
    energy.resize((sound.Size() + tenth - 1) / tenth);
    for (auto* channel : sound.Channels()) {
        EarFilter ear;
        for (size_t n = 0; n < channel->size(); ++n) {
            double heard = ear.Run((*channel)[n]);
            energy[n / tenth] += heard * heard / tenth;
        }
    }
}

double Loudness::Mean(size_t from) const {
    double sum = 0;
    // Tenths beyond the end count as silence: a steady sound of 0.2 seconds measures 3 dB lower
    // than a long one.
    for (size_t i = from; i < std::min(from + window, energy.size()); ++i) sum += energy[i];
    return sum / window;
}

double Loudness::Loudest() const { return Level(Mean(size_t(std::lround(LoudestAt() * 10)))); }

double Loudness::LoudestAt() const {
    size_t most = 0;
    for (size_t i = 0; i < energy.size(); ++i) most = Mean(i) > Mean(most) ? i : most;
    return double(most) / 10;
}

double Loudness::MeanAbove(double gate) const {
    double sum = 0;
    int count = 0;
    for (size_t i = 0; i + window <= energy.size(); ++i) {
        double mean = Mean(i);
        if (Level(mean) <= gate) continue;
        sum += mean;
        ++count;
    }
    return Level(count ? sum / count : 0);
}

// The first pass skips near silence, and its mean sets the second gate: a mean of -20 drops
// windows at or below -30.
double Loudness::Whole() const { return MeanAbove(MeanAbove(-70) - 10); }

}  // namespace band
