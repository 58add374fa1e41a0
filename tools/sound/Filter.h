/*
 * Filters one sample for each call of Run, which carries its state to the next call; Set replaces
 * the coefficients but keeps that state.
 */
#pragma once
#include "sound/Sound.h"

namespace band {

/// State-variable filter: low-pass, band-pass or high-pass. Stays stable while its frequency changes.
class Filter {
public:
    enum Type { Low, Band, High };

    void Set(double hertz, double q) {
        // The upper limit keeps the tangent below its pole at half the sample rate.
        double g = std::tan(pi * std::clamp(hertz, 15.0, 21000.0) / sampleRate);
        k = 1 / q;
        a1 = 1 / (1 + g * (g + k));
        a2 = g * a1;
        a3 = g * a2;
    }
    double Run(double in, Type type) {
        double v3 = in - s2;
        double v1 = a1 * s1 + a2 * v3;
        double v2 = s2 + a2 * s1 + a3 * v3;
        s1 = 2 * v1 - s1;
        s2 = 2 * v2 - s2;
        // The factor k holds the band's peak at gain 1 for any q.
        return type == Low ? v2 : type == Band ? k * v1 : in - k * v1 - v2;
    }

private:
    double k = 1, a1 = 0, a2 = 0, a3 = 0, s1 = 0, s2 = 0;
};

}  // namespace band
