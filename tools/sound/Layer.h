#pragma once
#include <memory>
#include <string>
#include "sound/Filter.h"

namespace band {

struct Note {
    double start = 0;           // seconds
    std::vector<double> pitch;  // several pitches: glides from one to the next
    double length = .1;         // seconds
    double strength = 1;        // 0 to 1
    double pan = 0;             // -1 left, 1 right; added to the instrument's
};

/// One cycle of a wave for each octave, without the harmonics that would alias.
class WaveTable {
public:
    explicit WaveTable(const std::vector<double>& harmonics);
    double Read(double phase, double hertz) const;

private:
    std::vector<std::vector<float>> octaves;
};

/// One sound source of an instrument. content/sound/README.md explains the fields.
struct Layer {
    enum Kind { Modes, String, Tone, Noise };
    struct Mode {
        double ratio, level, fade;
    };
    struct Resonance {
        double hertz = 200, gain = .5, q = 3;
    };

    Kind kind = Tone;
    double gain = 1;
    double attack = .002, fade = 0, sustain = 0, release = .03;  // seconds; fade 0 holds the level
    double delay = 0;
    double repeats = 1, repeatGap = 0;
    double track = .5;  // how much faster high notes fade
    double soft = .5;   // how much duller weak notes sound
    std::vector<Mode> modes;
    std::vector<Resonance> body;
    double bright = .5, pick = .2;    // string
    std::shared_ptr<WaveTable> wave;  // tone
    std::string vowels;               // passes through them over the note, such as "oa"
    double vibratoRate = 0, vibratoCents = 0, vibratoDelay = .2;
    double dropSemitones = 0, dropTime = .03;  // starts at another pitch and settles
    double fmRatio = 0, fmIndex = 0, fmFade = .2;
    double detune = 0;  // cents between two copies
    Filter::Type filter = Filter::Low;
    double cutoff = 0, q = .7;   // 0: no filter
    bool cutoffFollows = false;  // cutoff is a multiple of the pitch

    std::vector<float> Render(const Note& note, Random& random) const;

private:
    double Seconds(const Note& note) const;
    double Envelope(double t, double length) const;
    double RingTime(double fadeAtMiddleC, double hertz) const;
    double FilterHertz(double hertz) const { return cutoffFollows ? cutoff * hertz : cutoff; }
    void RenderModes(const Note& note, std::vector<float>& out) const;
    void RenderString(const Note& note, std::vector<float>& out, Random& random) const;
    void RenderTone(const Note& note, std::vector<float>& out) const;
    void RenderNoise(const Note& note, std::vector<float>& out, Random& random) const;
};

}  // namespace band
