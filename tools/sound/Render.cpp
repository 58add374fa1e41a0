/*
 * Plays effects and songs into a stereo mix and brings them to the wanted loudness. Loops get
 * their tail wrapped before mastering, because the added sound changes the level; other sounds are
 * cut afterwards, because the threshold for silence applies to the final level. Random numbers
 * start from a fixed seed or from the take, so takes differ from each other but not from run to
 * run.
 */
#include "sound/Render.h"
#include <functional>
#include "sound/Arranger.h"
#include "sound/Loudness.h"

namespace band {
namespace {

/// Adds what sounds past the end to the start, so that a loop has no audible seam.
void WrapTail(Stereo& sound, double seconds) {
    size_t frames = size_t(std::lround(seconds * sampleRate));
    // The remainder lets a tail longer than the loop go round several times: with 100 frames,
    // frame 250 is added to frame 50.
    for (size_t n = frames; n < sound.Size(); ++n) sound.Add(n % frames, sound.left[n], sound.right[n]);
    sound.Resize(frames);
}

/// Cuts the silence at the end, with a short fade.
void CutTail(Stereo& sound) {
    // Both channels must be quiet for a frame to go. At least one frame of a silent sound remains.
    size_t end = sound.Size();
    while (end > 1 && std::max(std::abs(sound.left[end - 1]), std::abs(sound.right[end - 1])) < .0006f) --end;
    sound.Resize(end);
    size_t ramp = std::min<size_t>(960, end);
    // Counts back from the end, so the last sample becomes exactly 0. Sounds shorter than the ramp
    // fade over their whole length.
    for (auto* channel : sound.Channels())
        for (size_t i = 0; i < ramp; ++i) (*channel)[end - 1 - i] *= float(i) / ramp;
}

/// Leaves levels up to -4.4 dB alone and rounds off higher ones, so that none exceeds -1 dB.
float SoftClip(float in) {
    constexpr float knee = .6f, ceiling = .89f;
    float size = std::abs(in);
    if (size <= knee) return in;
    // The curve leaves the knee with slope 1, so there is no corner. An input of 1 becomes about
    // .855.
    return std::copysign(knee + (ceiling - knee) * std::tanh((size - knee) / (ceiling - knee)), in);
}

/// Brings a sound to the wanted loudness. Takes a few rounds, because clipping makes it a little softer each time.
Rendering Master(const Stereo& source, double wanted, const std::function<double(const Stereo&)>& measure) {
    Rendering result{source};
    double gain = 0;
    for (int round = 0; round < 4; ++round) {
        // The gain adds up over the rounds, but each round starts from the source again, so
        // clipping is never applied to a clipped sound.
        double missing = wanted - measure(result.sound);
        if (std::abs(missing) < .02) break;
        gain += missing;
        result.sound = source;
        result.sound.Scale(DecibelsToGain(gain));
        for (auto* channel : result.sound.Channels())
            for (float& sample : *channel) sample = SoftClip(sample);
    }
    // The peak that the gain alone would give, minus the real one: a peak of -3 dB raised by 9 dB
    // would reach 6 dB, but ends near -1 dB, so 7 dB were clipped.
    result.clipped = GainToDecibels(source.Peak()) + gain - GainToDecibels(result.sound.Peak());
    return result;
}

double Whole(const Stereo& sound) { return Loudness(sound).Whole(); }
double Loudest(const Stereo& sound) { return Loudness(sound).Loudest(); }

std::vector<double> EventPitch(const Effect::Event& event, const Instrument& instrument, double step) {
    if (event.pitch[0] == "-") return {instrument.reference};
    std::vector<double> pitch;
    for (const std::string& text : event.pitch) {
        bool relative = text[0] == '$';
        // With step 60, "$+7" gives 67 and "$" alone gives 60.
        pitch.push_back(relative ? step + (text.size() > 1 ? std::stod(text.substr(1)) : 0) : ParsePitch(text).value());
    }
    return pitch;
}

/// Returns the note at a random time in the loop, with random pitch, strength and place.
Note Strewn(const Effect::Event& event, Note note, double loop, Random& random) {
    note.start = random.Unit() * loop;
    // Refers to the list that is replaced below. This works because the new value is computed
    // before it is assigned.
    const auto& pitch = note.pitch;
    if (event.oneOf)
        note.pitch = {pitch[size_t(random.Unit() * pitch.size())]};
    else
        note.pitch = {std::lerp(pitch.front(), pitch.back(), random.Unit())};
    // Between a quarter and all of the strength. The product of two random numbers makes soft
    // notes more frequent than loud ones.
    note.strength *= .25 + .75 * random.Unit() * random.Unit();
    note.pan = .9 * random.Signed();
    return note;
}

}  // namespace

Rendering RenderEffect(const Recipes& recipes, const Effect& effect, double step, int take) {
    Random random(take + 1);
    double end = effect.loop;
    for (const auto& event : effect.events) end = std::max(end, event.time + event.length);
    Mix mix(end + 3);
    // Spreads the takes evenly around the written pitch, in semitones. With 3 takes and loose = 30
    // they are off by -.3, 0 and .3.
    double off = effect.takes > 1 ? effect.loose / 100 * (take - (effect.takes - 1) / 2) : 0;
    for (const auto& event : effect.events) {
        const Instrument& instrument = recipes.instruments.at(event.instrument);
        Note note{event.time, EventPitch(event, instrument, step), event.length, event.strength, event.pan};
        for (double& pitch : note.pitch) pitch += off;
        for (int i = 0; i < event.count; ++i)
            instrument.Play(event.count > 1 ? Strewn(event, note, effect.loop, random) : note, mix, random);
    }
    Stereo sound = mix.Finish(effect.ambient ? 1.2 : .6);
    if (effect.loop > 0) WrapTail(sound, effect.loop);
    Rendering result = Master(sound, effect.loud, effect.ambient ? Whole : Loudest);
    if (effect.loop == 0) CutTail(result.sound);
    return result;
}

Stereo MixSong(const Recipes& recipes, const Song& song, const Play& play, const std::string& only) {
    Arranger arranged(song, play);
    Mix mix(arranged.seconds + 4);
    Random random(1);
    for (auto [note, name] : arranged.notes) {
        if (!only.empty() && name != only) continue;
        const Instrument& instrument = recipes.instruments.at(name);
        // Notes without a pitch sound at the instrument's reference pitch.
        if (note.pitch.empty()) note.pitch = {instrument.reference};
        auto found = song.mix.find(name);
        // An instrument without a "mix" line gets the default level and pan.
        Song::Track track = found == song.mix.end() ? Song::Track() : found->second;
        note.pan += track.pan;
        instrument.Play(note, mix, random, track.level);
    }
    Stereo sound = mix.Finish(.9);
    if (play.loop) WrapTail(sound, arranged.seconds);
    return sound;
}

Rendering RenderSong(const Recipes& recipes, const Song& song, const Play& play) {
    Rendering result = Master(MixSong(recipes, song, play), song.loud, Whole);
    if (!play.loop) CutTail(result.sound);
    return result;
}

}  // namespace band
