// Basics of the sound renderer: samples, decibels, pitches and random numbers.
#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <vector>

namespace band {

constexpr double sampleRate = 48000;
constexpr double pi = 3.14159265358979323846;

inline double DecibelsToGain(double decibels) { return std::pow(10.0, decibels / 20); }
inline double GainToDecibels(double gain) { return 20 * std::log10(std::max(gain, 1e-9)); }

/// Pitches are MIDI numbers: 60 is middle C, a semitone is 1.
inline double PitchToHertz(double pitch) { return 440 * std::exp2((pitch - 69) / 12); }
inline double HertzToPitch(double hertz) { return 69 + 12 * std::log2(hertz / 440); }

/// Repeatable random numbers, so that a recipe gives the same file on every machine.
class Random {
public:
    explicit Random(uint32_t seed) : state(seed * 2654435761u + 1) {}
    double Unit() { return Next() / 4294967296.0; }
    double Signed() { return Unit() * 2 - 1; }

private:
    uint32_t Next() {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state;
    }
    uint32_t state;
};

struct Stereo {
    std::vector<float> left, right;

    explicit Stereo(size_t frames = 0) : left(frames), right(frames) {}
    std::array<std::vector<float>*, 2> Channels() { return {&left, &right}; }
    std::array<const std::vector<float>*, 2> Channels() const { return {&left, &right}; }

    size_t Size() const { return left.size(); }
    double Seconds() const { return Size() / sampleRate; }
    void Resize(size_t frames);
    void Add(size_t at, float l, float r);
    void Scale(double gain);
    double Peak() const;
};

}  // namespace band
