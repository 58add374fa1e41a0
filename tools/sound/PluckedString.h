#pragma once
#include "sound/Sound.h"

namespace band {

/// One period of a wave that runs round a loop and loses a little each time, high tones first, as a string does.
class PluckedString {
public:
    PluckedString(double hertz, double ringSeconds, double bright) : hertz(hertz), line(size) {
        double w = 2 * pi * hertz / sampleRate;
        damping = .75 * (1 - bright) * (1 - .5 * std::min(1.0, hertz / 1500));
        // The damping takes part of the loop's delay and of its level: give both back, or the string is flat and short.
        double filterDelay = std::atan2(damping * std::sin(w), 1 - damping * std::cos(w)) / w;
        double filterGain = (1 - damping) / std::sqrt(1 - 2 * damping * std::cos(w) + damping * damping);
        delay = sampleRate / hertz - filterDelay;
        loopGain = std::min(std::pow(10.0, -3 / (ringSeconds * hertz)) / filterGain, .99995);
    }

    /// at: where along the string, 0 to 1; slope: how much weaker each harmonic is than the one below.
    void Pluck(double at, double slope, Random& random) {
        double period = sampleRate / hertz;
        write = size_t(period) + 4;
        int harmonics = std::min(50, int(14000 / hertz));
        for (int h = 1; h <= harmonics; ++h) {
            double level = std::sin(pi * h * at) / std::pow(h, slope);
            double phase = h == 1 ? 0 : random.Unit();
            for (size_t i = 0; i < write; ++i) line[i] += level * std::sin(2 * pi * (h * i / period + phase));
        }
    }

    double Next() {
        double value = Tap(write - delay);
        low = (1 - damping) * value + damping * low;
        line[write++ % size] = low * loopGain;
        return value;
    }

private:
    /// Between four samples, along the curve that meets them all: a straight line would dull the string.
    double Tap(double at) const {
        size_t i = size_t(at);
        double x = at - i;
        auto sample = [&](int k) { return line[(i + size + k) % size]; };
        return sample(-1) * (-x * (x - 1) * (x - 2) / 6) + sample(0) * ((x + 1) * (x - 1) * (x - 2) / 2) +
               sample(1) * (-(x + 1) * x * (x - 2) / 2) + sample(2) * ((x + 1) * x * (x - 1) / 6);
    }

    static constexpr size_t size = 4096;
    double hertz, damping, delay, loopGain;
    std::vector<double> line;
    size_t write = 0;
    double low = 0;
};

}  // namespace band
