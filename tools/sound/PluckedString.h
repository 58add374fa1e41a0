#pragma once
#include "sound/Sound.h"

namespace band {

/// Plucked string: one period of a wave circulates in a delay line and loses a little each time, high tones first.
class PluckedString {
public:
    PluckedString(double hertz, double ringSeconds, double bright) : hertz(hertz), line(size) {
        double w = 2 * pi * hertz / sampleRate;
        damping = .75 * (1 - bright) * (1 - .5 * std::min(1.0, hertz / 1500));
        // The damping filter adds delay and takes level. Both are compensated, or the string would be out of tune and ring too briefly.
        double filterDelay = std::atan2(damping * std::sin(w), 1 - damping * std::cos(w)) / w;
        double filterGain = (1 - damping) / std::sqrt(1 - 2 * damping * std::cos(w) + damping * damping);
        delay = sampleRate / hertz - filterDelay;
        loopGain = std::min(std::pow(10.0, -3 / (ringSeconds * hertz)) / filterGain, .99995);
    }

    /// `at`: position along the string, 0 to 1; `slope`: how quickly the harmonics get weaker.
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
    /// Reads between samples with cubic interpolation; linear interpolation would make the string duller.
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
