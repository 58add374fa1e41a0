/*
 * Adds a reverb and a chorus to what the output already holds, both fed from a separate send. The
 * reverb passes each side of the send through its own all-pass chain, then into eight delay lines
 * that feed each other, and takes left and right from different lines. The chorus keeps no state:
 * it reads the send at a slowly moving point in the past.
 */
#include "sound/Room.h"
#include "sound/Filter.h"

namespace band {
namespace {

/// Returns each sample again after a fixed number of samples.
struct DelayLine {
    std::vector<double> samples;
    size_t head = 0;

    explicit DelayLine(int length) : samples(length) {}
    double Read() const { return samples[head]; }
    void Write(double value) {
        // The oldest sample lies at the head, so Read has to come before the Write that replaces
        // it.
        samples[head] = value;
        head = (head + 1) % samples.size();
    }
};

/// Spreads sounds in time without changing their colour (all-pass filters), and removes the lowest tones.
class Diffuser {
public:
    explicit Diffuser(std::vector<DelayLine> lines) : lines(std::move(lines)) { cut.Set(180, .7); }
    double Run(double in) {
        double value = cut.Run(in, Filter::High);
        for (DelayLine& line : lines) {
            double delayed = line.Read(), fed = value + .62 * delayed;
            line.Write(fed);
            value = delayed - .62 * fed;
        }
        return value;
    }

private:
    std::vector<DelayLine> lines;
    Filter cut;
};

/// Interpolates between two samples.
double Between(const std::vector<float>& samples, double at) {
    size_t whole = size_t(at);
    return std::lerp(samples[whole], samples[whole + 1], at - whole);
}

}  // namespace

void AddRoom(const Stereo& send, Stereo& out, double seconds) {
    constexpr int count = 8, predelay = 240;
    // Prime lengths, so that the echoes do not coincide.
    std::array<DelayLine, count> lines = {DelayLine(1009), DelayLine(1187), DelayLine(1361), DelayLine(1543),
                                          DelayLine(1733), DelayLine(1931), DelayLine(2111), DelayLine(2339)};
    std::array<double, count> gain, dull{}, tap;
    // Each pass through a line loses its share of the 60 dB: 1009 samples at 1 second give 10^(-3
    // * 1009 / 48000), about 0.865.
    for (int i = 0; i < count; ++i) gain[i] = std::pow(10.0, -3.0 * lines[i].samples.size() / (seconds * sampleRate));
    Diffuser left({DelayLine(113), DelayLine(179), DelayLine(293), DelayLine(421)});
    Diffuser right({DelayLine(127), DelayLine(167), DelayLine(311), DelayLine(397)});

    for (size_t n = predelay; n < out.Size(); ++n) {
        double inLeft = left.Run(send.left[n - predelay]), inRight = right.Run(send.right[n - predelay]);
        double sum = 0;
        for (int i = 0; i < count; ++i) {
            // Smoothing inside the loop makes high tones die away sooner than low ones.
            dull[i] += .55 * (lines[i].Read() - dull[i]);
            tap[i] = dull[i] * gain[i];
            sum += tap[i];
        }
        // This needs the sum of all taps, hence the second loop. Taking off 2 / 8 of it mixes the
        // lines without adding energy.
        for (int i = 0; i < count; ++i) lines[i].Write((i % 2 ? inRight : inLeft) + tap[i] - sum / 4);
        out.left[n] += float(.35 * (tap[0] + tap[2] - tap[4] + tap[6]));
        out.right[n] += float(.35 * (tap[1] + tap[3] - tap[5] + tap[7]));
    }
}

void AddChorus(const Stereo& send, Stereo& out) {
    constexpr double millisecond = sampleRate / 1000;
    // The longest delay is 14 + 2.2 = 16.2 ms, so a start at 25 ms keeps the reads behind the
    // beginning of the send.
    for (size_t n = size_t(25 * millisecond); n < out.Size(); ++n) {
        double phase = 2 * pi * .7 * n / sampleRate;
        out.left[n] += float(.8 * Between(send.left, n - (11 + 2.2 * std::sin(phase)) * millisecond));
        out.right[n] += float(.8 * Between(send.right, n - (14 - 2.2 * std::sin(phase * 1.13)) * millisecond));
    }
}

}  // namespace band
