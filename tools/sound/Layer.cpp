/*
 * Renders one layer of an instrument for one note into mono samples. Render sizes the buffer from
 * the note and the layer's fades, passes it to the method for the layer's kind, and fades the last
 * samples out. Modes, tones and noise follow a shared pitch curve, while strings keep one pitch.
 * Tones and noise also share an envelope; modes and strings shape their level themselves. Pitches
 * are in semitones until they become hertz for oscillators and filters, and a note needs at least
 * one pitch.
 */
#include "sound/Layer.h"
#include <map>
#include "sound/PluckedString.h"

namespace band {
namespace {

/// Vibrato from -1 to 1. Grows after the attack, and its rate varies a little as with a real player.
double Vibrato(const Layer& layer, double t) {
    double grown = std::clamp((t - layer.vibratoDelay) / .25, 0.0, 1.0);
    // The inner sine shifts the phase, so the rate swings by .12 * 5 = .6 Hz: a vibratoRate of 5
    // runs between 4.4 and 5.6.
    return grown * std::sin(2 * pi * (layer.vibratoRate * t + .12 * std::sin(5 * t)));
}

/// Pitch in the course of a note: glide, vibrato and the drop at the start.
class PitchCurve {
public:
    PitchCurve(const Note& note, const Layer& layer) : note(note), layer(layer) {
        moving = note.pitch.size() > 1 || layer.vibratoCents > 0 || layer.dropSemitones != 0;
        hertz = PitchToHertz(At(0));
    }
    double Hertz(size_t sample) {
        // Pitch is renewed every 16 samples to save work. Callers count up from 0, and starting
        // again at 0 renews it at once, which RenderModes relies on for each mode.
        if (moving && sample % 16 == 0) hertz = PitchToHertz(At(sample / sampleRate));
        return hertz;
    }

private:
    double At(double t) const {
        double pitch = Glide(t);
        if (layer.vibratoCents > 0) pitch += layer.vibratoCents / 100 * Vibrato(layer, t);
        if (layer.dropSemitones != 0) pitch += layer.dropSemitones * std::exp(-t / layer.dropTime);
        return pitch;
    }
    double Glide(double t) const {
        // From the end of the note the last pitch holds; this also keeps i + 1 below within the
        // list.
        if (note.pitch.size() < 2 || t >= note.length) return note.pitch.back();
        double at = t / note.length * (note.pitch.size() - 1);
        size_t i = size_t(at);
        double part = at - i;
        // Eases in and out of each pitch. With pitches 60, 64 and 67 over one second, t = .25
        // gives at = .5, part = .5 and so 62.
        return std::lerp(note.pitch[i], note.pitch[i + 1], part * part * (3 - 2 * part));
    }
    const Note& note;
    const Layer& layer;
    bool moving;
    double hertz;
};

/// Vowel filter: three resonances that move from vowel to vowel.
class Mouth {
public:
    explicit Mouth(const std::string& vowels) : vowels(vowels) {}

    /// `part` is how much of the note has passed, 0 to 1. Resonances stay above the pitch, as singers do it.
    void Shape(double part, double pitch) {
        static const std::map<char, std::array<double, 3>> resonances = {{'a', {1000, 1550, 3500}},
                                                                         {'e', {620, 2400, 3300}},
                                                                         {'i', {400, 2900, 3800}},
                                                                         {'o', {600, 1050, 3400}},
                                                                         {'u', {420, 850, 3200}}};
        // Spreads the vowels evenly over the note, so "oa" is halfway between both at part .5. The
        // string must not be empty; RenderTone checks that before it calls.
        double at = std::clamp(part, 0.0, 1.0) * (vowels.size() - 1);
        size_t from = size_t(at), to = std::min(from + 1, vowels.size() - 1);
        for (int i = 0; i < 3; ++i) {
            double first = resonances.at(vowels[from])[i], second = resonances.at(vowels[to])[i];
            // Moves by equal ratios: halfway from "o" to "a" the first resonance is at about 775
            // Hz, not 800. The pitch here is in hertz.
            filters[i].Set(std::max(first * std::pow(second / first, at - from), 1.1 * pitch), 3.5);
        }
    }
    double Run(double value) {
        double resonant =
            filters[0].Run(value, Filter::Band) + .7 * filters[1].Run(value, Filter::Band) + .35 * filters[2].Run(value, Filter::Band);
        return 2.5 * resonant + .15 * value;
    }

private:
    // Only a reference, so the layer's string must outlive this object.
    const std::string& vowels;
    std::array<Filter, 3> filters;
};

}  // namespace

WaveTable::WaveTable(const std::vector<double>& harmonics) {
    constexpr int size = 2048;
    for (double top = 40; top < 20000; top *= 2) {
        std::vector<float> table(size + 1);
        // Keeps the harmonics that stay below 19000 Hz at the table's top pitch: 14 for 1280 Hz,
        // and at least one if any are given.
        int count = std::min<int>(harmonics.size(), std::max(1.0, 19000 / top));
        // The extra last entry repeats the first, so that Read can interpolate across the end of
        // the cycle.
        for (int i = 0; i <= size; ++i)
            for (int h = 1; h <= count; ++h) table[i] += float(harmonics[h - 1] * std::sin(2 * pi * h * i / size));
        octaves.push_back(std::move(table));
    }
}

double WaveTable::Read(double phase, double hertz) const {
    // Rounds up to a table whose top is not below the pitch: 261.6 Hz takes the one for 320 Hz.
    // Pitches beyond the last table use that one.
    int octave = std::clamp(int(std::ceil(std::log2(hertz / 40))), 0, int(octaves.size()) - 1);
    const auto& table = octaves[octave];
    size_t size = table.size() - 1;
    double at = (phase - std::floor(phase)) * size;
    // A tiny negative phase can round to a full cycle; the limit keeps i + 1 inside the table.
    size_t i = std::min(size_t(at), size - 1);
    return table[i] + (table[i + 1] - table[i]) * (at - i);
}

/// Returns how many seconds a tone of this pitch rings, from its time at middle C.
double Layer::RingTime(double fadeAtMiddleC, double hertz) const { return fadeAtMiddleC * std::pow(261.6 / hertz, track); }

double Layer::Envelope(double t, double length) const {
    double level = t < attack ? std::sin(pi / 2 * t / attack) : 1;
    // A factor of exp(-6.9) is about a thousandth, so `fade` is the time to fall 60 dB towards the
    // sustain level.
    if (fade > 0 && t > attack) level = sustain + (1 - sustain) * std::exp(-6.9 * (t - attack) / fade);
    // The release scales whatever level was reached, even within the attack. With release 0 the
    // note stops at once and nothing is divided by zero.
    if (t > length) level *= t < length + release ? std::cos(pi / 2 * (t - length) / release) : 0;
    return level;
}

double Layer::Seconds(const Note& note) const {
    double held = note.length + release;
    if (kind == Modes) {
        double ring = 0;
        for (const Mode& mode : modes) ring = std::max(ring, RingTime(mode.fade, PitchToHertz(note.pitch.back())));
        // The longest mode sets the length. Release 0 lets it ring out, whatever the note's
        // length.
        return release > 0 ? std::min(ring, held) : ring;
    }
    // Without sustain the sound is over early: after 1.3 times the fade it is about 78 dB down.
    return fade > 0 && sustain == 0 ? std::min(held, attack + fade * 1.3) : held;
}

std::vector<float> Layer::Render(const Note& note, Random& random) const {
    std::vector<float> out(size_t(Seconds(note) * sampleRate) + 1);
    switch (kind) {
        case Modes:
            RenderModes(note, out);
            break;
        case String:
            RenderString(note, out, random);
            break;
        case Tone:
            RenderTone(note, out);
            break;
        case Noise:
            RenderNoise(note, out, random);
            break;
    }
    // What still sounds at the end fades out within 5 ms, to avoid a click.
    size_t ramp = std::min<size_t>(240, out.size());
    for (size_t i = 0; i < ramp; ++i) out[out.size() - 1 - i] *= float(i) / ramp;
    return out;
}

void Layer::RenderModes(const Note& note, std::vector<float>& out) const {
    PitchCurve pitch(note, *this);
    double last = PitchToHertz(note.pitch.back());
    for (const Mode& mode : modes) {
        if (last * mode.ratio > 18000) continue;
        // Weak notes lose more of their high modes. At strength .5 and soft .5, ratio 1 is scaled
        // by .71 and ratio 3 by .5.
        double level = mode.level * std::pow(note.strength, soft * std::log2(mode.ratio + 1));
        double fadePerSample = std::exp(-6.9 / (RingTime(mode.fade, last) * sampleRate));
        double phase = 0;
        // Stops a mode once it is too faint to matter, which saves most of the work for short
        // ones.
        for (size_t n = 0; n < out.size() && level > 1e-5; ++n) {
            out[n] += float(level * std::sin(2 * pi * phase));
            phase += pitch.Hertz(n) * mode.ratio / sampleRate;
            level *= fadePerSample;
        }
    }
    // A short fade-in; without it every stroke would click.
    size_t touch = std::min(out.size(), size_t(attack * sampleRate));
    for (size_t n = 0; n < touch; ++n) out[n] *= float(.5 - .5 * std::cos(pi * n / touch));
    // Without a release the modes ring on after the note, and the division below must not be
    // reached.
    if (release <= 0) return;
    for (size_t n = size_t(note.length * sampleRate); n < out.size(); ++n)
        out[n] *= float(std::max(0.0, std::cos(pi / 2 * (n / sampleRate - note.length) / release)));
}

void Layer::RenderString(const Note& note, std::vector<float>& out, Random& random) const {
    double hertz = std::max(20.0, PitchToHertz(note.pitch.back()));
    PluckedString string(hertz, RingTime(fade, hertz), bright);
    // The second argument grows for weaker and less bright notes: with soft, strength and bright
    // all at .5 it is 1 + .375 + .3 = 1.675.
    string.Pluck(pick, 1 + soft * (1 - note.strength) * 1.5 + .6 * (1 - bright), random);

    std::vector<Filter> resonators(body.size());
    for (size_t i = 0; i < body.size(); ++i) resonators[i].Set(body[i].hertz, body[i].q);
    for (size_t n = 0; n < out.size(); ++n) {
        double t = n / sampleRate;
        // Strings have a fixed fade-in of 1.2 ms and a straight release; the layer's attack is not
        // used here.
        double level = std::min(1.0, t / .0012);
        if (t > note.length) level *= std::max(0.0, 1 - (t - note.length) / release);
        double value = string.Next() * level, resonance = 0;
        // The resonators run side by side on the string's output and are added to it, so an empty
        // body leaves the plain string.
        for (size_t i = 0; i < body.size(); ++i) resonance += body[i].gain * resonators[i].Run(value, Filter::Band);
        out[n] = float(value + resonance);
    }
}

void Layer::RenderTone(const Note& note, std::vector<float>& out) const {
    PitchCurve pitch(note, *this);
    Filter cut;
    Mouth mouth(vowels);
    double phase = 0, phase2 = .3, modulator = 0;
    // Half of the detuning goes each way: 10 cents put one copy 5 below the pitch and the other 5
    // above.
    double sharp = std::exp2(detune / 2400);
    for (size_t n = 0; n < out.size(); ++n) {
        double t = n / sampleRate, hertz = pitch.Hertz(n);
        // Read counts phase in cycles, so the index, in radians, is divided by 2 pi. The
        // modulation dies away within fmFade, which makes the start of the note the brightest.
        double bend = fmIndex > 0 ? fmIndex * std::exp(-6.9 * t / fmFade) * std::sin(2 * pi * modulator) / (2 * pi) : 0;
        double value = wave->Read(phase + bend, hertz);
        if (detune > 0) value = .6 * (value + wave->Read(phase2, hertz * sharp));
        phase += hertz / sharp / sampleRate;
        phase2 += hertz * sharp / sampleRate;
        modulator += hertz * fmRatio / sampleRate;
        if (cutoff > 0) {
            // Runs at sample 0, before the filter is first used, and then in step with the pitch
            // curve's updates.
            if (n % 16 == 0) cut.Set(FilterHertz(hertz), q);
            value = cut.Run(value, filter);
        }
        if (!vowels.empty()) {
            // During the release the quotient exceeds 1, and Shape then stays on the last vowel.
            if (n % 16 == 0) mouth.Shape(t / note.length, hertz);
            value = mouth.Run(value);
        }
        // With vibrato the level varies along with the pitch, as in wind instruments.
        if (vibratoCents > 0) value *= 1 + .12 * Vibrato(*this, t + .03);
        out[n] = float(value * Envelope(t, note.length));
    }
}

void Layer::RenderNoise(const Note& note, std::vector<float>& out, Random& random) const {
    PitchCurve pitch(note, *this);
    Filter first, second;
    // Makes up for the level that a narrow band loses.
    double lift = cutoff > 0 && filter == Filter::Band ? std::sqrt(1 + q) * 1.5 : 1;
    for (size_t n = 0; n < out.size(); ++n) {
        double value = random.Signed();
        if (cutoff > 0) {
            if (n % 16 == 0) {
                double hertz = FilterHertz(pitch.Hertz(n));
                first.Set(hertz, q);
                second.Set(hertz, q);
            }
            // Two equal filters in a row cut twice as steeply as one.
            value = second.Run(first.Run(value, filter), filter);
        }
        out[n] = float(lift * value * Envelope(n / sampleRate, note.length));
    }
}

}  // namespace band
