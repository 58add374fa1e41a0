/*
 * Plays notes through an instrument's layers into a shared mix, which keeps separate sends for
 * chorus and room until Finish adds them. Calibrate uses the same Play to measure the instrument
 * and set its trim, so it has to run before notes are played at matched loudness.
 */
#include "sound/Instrument.h"
#include "sound/Loudness.h"
#include "sound/Room.h"

namespace band {

void Mix::Add(size_t at, float l, float r, double toRoom, double toChorus) {
    dry.Add(at, l, r);
    if (toRoom > 0) room.Add(at, float(l * toRoom), float(r * toRoom));
    if (toChorus > 0) chorus.Add(at, float(l * toChorus), float(r * toChorus));
}

Stereo Mix::Finish(double roomSeconds) {
    AddChorus(chorus, dry);
    AddRoom(room, dry, roomSeconds);
    return std::move(dry);
}

void Instrument::Calibrate() {
    double attack = 0;
    for (const Layer& layer : layers) attack = std::max(attack, layer.attack);
    Mix mix(attack + 1);
    Random random(1);
    trim = 0;
    // Passing -level cancels the level inside Play, and the trim is zero by now, so the bare
    // layers are measured. A result of -26 gives a trim of 6. The note outlasts the slowest attack
    // by the 0.4 seconds that Loudest measures.
    Play({0, {reference}, attack + .4, .8, 0}, mix, random, -level);
    trim = -20 - Loudness(mix.dry).Loudest();
}

void Instrument::Play(const Note& note, Mix& mix, Random& random, double decibels) const {
    Note played = note;
    double off = wander / 100 * random.Signed();
    for (double& pitch : played.pitch) pitch += off;
    // Maps -1 to 1 onto a quarter circle, which keeps the power equal across the stereo field. In
    // the centre both sides get .707, which the 1.414 below brings back to 1.
    double angle = (std::clamp(pan + note.pan, -1.0, 1.0) + 1) * pi / 4;
    double gain = DecibelsToGain(level + trim + decibels) * note.strength * 1.414;
    for (const Layer& layer : layers) {
        std::vector<float> sound = layer.Render(played, random);
        double left = gain * layer.gain * std::cos(angle), right = gain * layer.gain * std::sin(angle);
        for (int repeat = 0; repeat < layer.repeats; ++repeat) {
            double start = std::max(0.0, note.start + layer.delay + repeat * layer.repeatGap);
            size_t at = size_t(std::lround(start * sampleRate));
            for (size_t n = 0; n < sound.size(); ++n) mix.Add(at + n, float(sound[n] * left), float(sound[n] * right), room, chorus);
        }
    }
}

}  // namespace band
