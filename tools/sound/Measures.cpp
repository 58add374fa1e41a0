/*
 * Measures a finished sound for a one-line report and finds the pitch of its strongest tone. The
 * constructor computes all values at once, and Line only formats them, showing the seam for loops
 * and the edge for other sounds. The sound must hold at least one sample, as its first and last
 * are read.
 */
#include "sound/Measures.h"
#include <fmt/format.h>
#include <complex>
#include "sound/Filter.h"
#include "sound/Loudness.h"

namespace band {
namespace {

// Takes a copy, so the filtering does not touch the caller's sound.
Stereo OnPhone(Stereo sound) {
    for (auto* channel : sound.Channels()) {
        Filter first, second;
        first.Set(350, .7);
        second.Set(350, .7);
        for (float& sample : *channel) sample = float(second.Run(first.Run(sample, Filter::High), Filter::High));
    }
    return sound;
}

double Seam(const Stereo& sound) {
    double step = 0, usual = 1e-9;
    size_t around = std::min<size_t>(500, sound.Size());
    for (auto* channel : sound.Channels()) {
        // Sums to the mean squared step over both channels near the start. A seam of about 1 is
        // then no bigger than an ordinary step, and the tiny initial value avoids dividing by zero
        // in silence.
        for (size_t n = 1; n < around; ++n) usual += std::pow((*channel)[n] - (*channel)[n - 1], 2) / (2 * around);
        step = std::max<double>(step, std::abs(channel->front() - channel->back()));
    }
    return step / std::sqrt(usual);
}

/// Returns the power of one frequency in the samples.
double Power(const std::vector<double>& samples, double hertz) {
    // Turning a unit vector by a fixed angle per sample replaces a sine and cosine for each.
    std::complex<double> turn = std::polar(1.0, -2 * pi * hertz / sampleRate), at = 1, sum = 0;
    for (double sample : samples) {
        sum += sample * at;
        at *= turn;
    }
    return std::norm(sum);
}

}  // namespace

Measures::Measures(const Stereo& sound) {
    Loudness loudness(sound);
    seconds = sound.Seconds();
    whole = loudness.Whole();
    loudest = loudness.Loudest();
    phone = Loudness(OnPhone(sound)).Loudest() - loudest;
    peak = GainToDecibels(sound.Peak());
    double middle = 1e-12, sides = 0, sum = 0;
    for (size_t n = 0; n < sound.Size(); ++n) {
        double l = sound.left[n], r = sound.right[n];
        sum += (l + r) / 2;
        sides += (l - r) * (l - r);
        middle += (l + r) * (l + r);
    }
    offset = GainToDecibels(std::abs(sum) / sound.Size());
    // A sound on the left only has equal sums and so width 1; equal channels give 0.
    width = std::sqrt(sides / middle);
    edge =
        std::max({std::abs(sound.left.front()), std::abs(sound.right.front()), std::abs(sound.left.back()), std::abs(sound.right.back())});
    seam = Seam(sound);
}

std::string Measures::Line(bool loop) const {
    return fmt::format("{:6.2f} s  whole {:6.1f}  loudest {:6.1f}  phone {:5.1f}  peak {:5.1f}  offset {:4.0f}  width {:.2f}  {} {:.4f}",
                       seconds, whole, loudest, phone, peak, offset, width, loop ? "seam" : "edge", loop ? seam : edge);
}

double FindPitch(const Stereo& sound, double start, double seconds) {
    // The start must not lie beyond the end, since the sizes are unsigned.
    size_t from = size_t(start * sampleRate), count = std::min(size_t(seconds * sampleRate), sound.Size() - from);
    std::vector<double> samples(count);
    // The window fades both ends to zero, so that cutting out the part does not blur its spectrum.
    for (size_t n = 0; n < count; ++n)
        samples[n] = (sound.left[from + n] + sound.right[from + n]) * (.5 - .5 * std::cos(2 * pi * n / count));
    double best = 0, most = 0;
    auto search = [&](double low, double high, double step) {
        for (double pitch = low; pitch <= high; pitch += step)
            if (double power = Power(samples, PitchToHertz(pitch)); power > most) most = power, best = pitch;
    };
    search(36, 110, .25);
    // Refines the quarter-semitone result in steps of a cent. The highest power so far carries
    // over, so only a stronger match replaces it; silence returns 0.
    search(best - .25, best + .25, .01);
    return best;
}

}  // namespace band
