#include "sound/Arranger.h"
#include <cctype>
#include <stdexcept>
#include <utility>

namespace band {
namespace {

/// Tolerance in bars: sums of fractions can end slightly before a bar or a chord begins.
constexpr double hair = 1e-9;

std::runtime_error Unreadable(const Part& part, const std::string& token) {
    return std::runtime_error(part.where + ": cannot read " + token);
}

/// Rates four voices; less is better. Counts missing chord tones, wide gaps, clashes, and the distance from the chord before.
double VoicingCost(const std::vector<int>& voices, const Chord& chord, const Part& part, const std::vector<int>& last) {
    double cost = 0;
    for (int interval : chord.intervals) {
        bool present = false;
        for (int voice : voices) present |= Modulo(voice - chord.root - interval, 12) == 0;
        if (!present) cost += interval == 7 ? 4 : interval == 0 ? 8 : 30;  // a missing root costs little, since the bass plays it
    }
    for (size_t i = 0; i + 1 < voices.size(); ++i) {
        int gap = voices[i + 1] - voices[i];
        cost += gap > 7 ? 3 * (gap - 7) : 0;
        for (size_t j = i + 1; j < voices.size(); ++j) cost += (voices[j] - voices[i]) % 12 == 1 ? 25 : 0;
    }
    double middle = (voices.front() + voices.back()) / 2.0;
    cost += .4 * std::abs(middle - (part.low + part.high) / 2.0);
    for (size_t i = 0; i < last.size(); ++i) cost += std::abs(voices[i] - last[i]);
    return cost;
}

}  // namespace

Arranger::Arranger(const Song& song, const Play& play) : song(song) {
    for (const std::string& name : play.order) {
        auto section = song.sections.find(name);
        if (section == song.sections.end() || section->second.chords.empty())
            throw std::runtime_error(play.file + ": no chords for section " + name);
    }
    int bar = 0;
    for (size_t i = 0; i < play.order.size(); ++i) {
        const Section& section = song.sections.at(play.order[i]);
        following = &song.sections.at(play.order[(i + 1) % play.order.size()]);
        for (const Part& part : section.parts) Arrange(part, section, bar);
        bar += int(section.chords.size());
    }
    seconds = Seconds(bar);
}

/// Converts bars to seconds. Swing makes the first half of every beat longer than the second.
double Arranger::Seconds(double bars) const {
    double beats = bars * song.beats;
    double whole = std::floor(beats + hair), part = std::max(0.0, beats - whole);
    double first = song.swing / 100;
    double swung = part < .5 ? part * 2 * first : first + (part - .5) * 2 * (1 - first);
    return (whole + swung) * 60 / song.tempo;
}

const Chord& Arranger::ChordAt(const Section& section, double bar) const {
    double whole = std::floor(bar + hair);
    const Bar& names = section.chords[size_t(whole) % section.chords.size()];
    const std::string& name = names[size_t((bar + hair - whole) * names.size())];
    auto known = chords.find(name);
    if (known != chords.end()) return known->second;
    auto chord = ParseChord(name);
    if (!chord) throw std::runtime_error("not a chord: " + name);
    return chords[name] = *chord;
}

/// Splits a part into its tokens, without the rests.
std::vector<Arranger::Step> Arranger::Steps(const Part& part, const Section& section) const {
    std::vector<Step> steps;
    for (size_t bar = 0; bar < section.chords.size(); ++bar) {
        const Bar& tokens = section.BarOf(part, bar);
        double length = 1.0 / tokens.size();
        for (size_t i = 0; i < tokens.size(); ++i) {
            if (tokens[i] == "-" && !steps.empty())
                steps.back().length += length;
            else
                steps.push_back({tokens[i], bar + i * length, length});
        }
    }
    std::erase_if(steps, [](const Step& step) { return step.token == "." || step.token == "-"; });
    return steps;
}

void Arranger::Arrange(const Part& part, const Section& section, int firstBar) {
    for (Step& step : Steps(part, section)) {
        strength = Strength(part, step);
        start = Seconds(firstBar + step.bar);
        length = Seconds(firstBar + step.bar + step.length) - start;
        start += .003 * random.Signed() + .003;  // slightly off the beat, like a real player
        switch (part.kind) {
            case Part::Notes:
                AddNotes(part, step.token);
                break;
            case Part::Voices:
                AddVoices(part, step.token, ChordAt(section, step.bar));
                break;
            case Part::Strum:
                AddStrum(part, step.token, ChordAt(section, step.bar));
                break;
            case Part::Bass:
                AddBass(part, section, step);
                break;
            case Part::Beat:
                AddBeat(part, step.token);
                break;
        }
    }
}

/// Returns how strongly a token is played, and removes its "!" (louder) or "?" (softer). First beats are a little stronger, off-beats
/// weaker.
double Arranger::Strength(const Part& part, Step& step) {
    double result = part.strength;
    if (step.token.size() > 1 && (step.token.back() == '!' || step.token.back() == '?')) {
        result *= step.token.back() == '!' ? 1.25 : .6;
        step.token.pop_back();
    }
    double beat = (step.bar - std::floor(step.bar)) * song.beats;
    bool onBeat = std::abs(beat - std::round(beat)) < .01;
    return result * (beat < .01 ? 1.06 : onBeat ? 1 : .9) * (1 + .05 * random.Signed());
}

void Arranger::Add(const Part& part, std::vector<double> pitch, double later, double weaker, double shorter) {
    for (double& one : pitch) one += part.transpose;
    notes.push_back({{start + later, std::move(pitch), length * shorter, std::min(1.0, strength * weaker), 0}, part.instrument});
}

/// Adds a token such as "d5", "b5+g6" (together) or "a4>d6" (gliding).
void Arranger::AddNotes(const Part& part, const std::string& token) {
    std::vector<double> glide;
    for (size_t at = 0, end; at <= token.size(); at = end + 1) {
        end = std::min(token.find_first_of("+>", at), token.size());
        auto pitch = ParsePitch(token.substr(at, end - at));
        if (!pitch) throw Unreadable(part, token);
        glide.push_back(*pitch);
        double lift = 1 + .008 * (*pitch - 72);  // high notes are played a little stronger
        if (end == token.size() || token[end] == '+') Add(part, std::exchange(glide, {}), 0, lift);
    }
}

/// Adds voices of the chord: 1 to 4 from the lowest up, 5 is the lowest an octave higher, x is all four.
void Arranger::AddVoices(const Part& part, const std::string& token, const Chord& chord) {
    std::vector<int> voices = Voicing(chord, part);
    for (char letter : token) {
        if (letter == 'x') {
            for (int voice : voices) Add(part, {double(voice)});
        } else if (letter >= '1' && letter <= '4') {
            Add(part, {double(voices[letter - '1'])});
        } else if (letter == '5') {
            Add(part, {double(voices[0] + 12)});
        } else {
            throw Unreadable(part, token);
        }
    }
}

/// Adds a strum: D down, U up, d and u softly, x muted.
void Arranger::AddStrum(const Part& part, const std::string& token, const Chord& chord) {
    if (std::string("DUdux").find(token[0]) == std::string::npos) throw Unreadable(part, token);
    std::vector<int> voices = Voicing(chord, part);
    bool up = token[0] == 'U' || token[0] == 'u', soft = std::islower(token[0]), muted = token[0] == 'x';
    int strings = up ? 3 : 4;  // the way up rarely reaches the last string
    for (int i = 0; i < strings; ++i)
        Add(part, {double(voices[up ? 3 - i : i])}, i * (soft ? .008 : .012), (soft ? .6 : 1) * (1 - .08 * i), muted ? .08 : .95);
}

/// Adds a bass note. Finds the next chord for tokens that lead into it.
void Arranger::AddBass(const Part& part, const Section& section, const Step& step) {
    const Chord& chord = ChordAt(section, step.bar);
    double size = double(section.chords.size());
    auto chordAt = [&](double bar) -> const Chord& { return bar + hair < size ? ChordAt(section, bar) : ChordAt(*following, bar - size); };
    double change = step.bar + step.length;
    while (change < step.bar + 1 && chordAt(change).name == chord.name) change += .125;
    Add(part, {double(BassNote(step.token[0], chord, chordAt(change), part))}, 0, 1, .9);
}

/// Adds a drum beat: x normal, X strong, o soft.
void Arranger::AddBeat(const Part& part, const std::string& token) {
    if (token != "x" && token != "o" && token != "X") throw Unreadable(part, token);
    strength *= token == "o" ? .5 : token == "X" ? 1.25 : 1;
    Add(part, {});
}

/// Chooses four voices for a chord, close to those of the chord before and within the part's range (or above it, if that is too narrow).
std::vector<int> Arranger::Voicing(const Chord& chord, const Part& part) {
    std::vector<int>& last = lastVoicing[part.instrument + part.alias];
    std::vector<int> usable, best;
    for (int pitch = part.low; pitch <= part.high || usable.size() < 4; ++pitch)
        if (chord.Has(pitch)) usable.push_back(pitch);
    double bestCost = 1e9;
    for (size_t a = 0; a < usable.size(); ++a)
        for (size_t b = a + 1; b < usable.size(); ++b)
            for (size_t c = b + 1; c < usable.size(); ++c)
                for (size_t d = c + 1; d < usable.size(); ++d) {
                    std::vector<int> voices = {usable[a], usable[b], usable[c], usable[d]};
                    double cost = VoicingCost(voices, chord, part, last);
                    if (cost < bestCost) bestCost = cost, best = voices;
                }
    return last = best;
}

/// Returns the pitch of a bass token: 1 is the chord's lowest note, 3 5 7 its other notes, 8 the octave, 4 the fifth below;
/// < and > lead into the next chord from the scale's note below or above it.
int Arranger::BassNote(char token, const Chord& now, const Chord& next, const Part& part) const {
    auto lift = [&](int note) { return part.low + Modulo(note - part.low, 12); };
    auto lower = [&](int pitch) { return pitch > part.low + 17 ? pitch - 12 : pitch; };
    int bass = lift(now.bass);
    auto step = [&](size_t index) {
        int interval = now.intervals[std::min(index, now.intervals.size() - 1)];
        return lower(bass + Modulo(now.root + interval - bass, 12));
    };
    switch (token) {
        case '1':
            return bass;
        case '3':
            return step(1);
        case '5':
            return step(2);
        case '7':
            return step(3);
        case '8':
            return lower(bass + 12);
        case '4':
            return step(2) - 12;
        case '<':
            return LeadingNote(-1, now, lift(next.bass));
        case '>':
            return LeadingNote(1, now, lift(next.bass));
        default:
            throw Unreadable(part, std::string(1, token));
    }
}

/// Returns the scale's note next to the goal; the one on the other side if this one clashes with the chord that still sounds.
int Arranger::LeadingNote(int direction, const Chord& now, int goal) const {
    auto neighbour = [&](int way) {
        int pitch = goal + way;
        while (!InMajorScale(pitch - song.key)) pitch += way;
        return pitch;
    };
    int pitch = neighbour(direction);
    return now.Has(pitch + 1) ? neighbour(-direction) : pitch;
}

}  // namespace band
