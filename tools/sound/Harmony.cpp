/*
 * Turns names of pitches and chords into semitone numbers. Pitches and chords share one reader of
 * note names, which moves a position on so that the caller can go on with an octave digit or a
 * chord kind. Text that does not fit gives an empty result.
 */
#include "sound/Harmony.h"
#include <cctype>
#include <map>
#include "sound/Sound.h"

namespace band {
namespace {

/// Reads a note's name such as "f#" or "Bb" at a position, and moves it on. Returns semitones above C; "Cb" is -1.
std::optional<int> ParseNoteName(const std::string& text, size_t& at) {
    static const std::string letters = "c.d.ef.g.a.b";
    // The index in the string is the number of semitones, so "f" gives 5. Dots stand for the black
    // keys and are refused as input.
    size_t found = at < text.size() && text[at] != '.' ? letters.find(char(std::tolower(text[at]))) : std::string::npos;
    if (found == std::string::npos) return {};
    int semitones = int(found);
    for (++at; at < text.size() && (text[at] == '#' || text[at] == 'b'); ++at) semitones += text[at] == '#' ? 1 : -1;
    return semitones;
}

}  // namespace

std::optional<double> ParsePitch(const std::string& text) {
    if (!text.empty() && std::isdigit(text[0])) return HertzToPitch(std::stod(text));
    size_t at = 0;
    auto semitones = ParseNoteName(text, at);
    if (!semitones || at + 1 != text.size() || !std::isdigit(text[at])) return {};
    // Exactly one octave digit is left here: "f#5" gives 6 + 12 * 6 = 78, and "Cb4" gives -1 + 60
    // = 59.
    return *semitones + 12 * (text[at] - '0' + 1);
}

bool InMajorScale(int semitones) {
    constexpr bool scale[12] = {1, 0, 1, 0, 1, 1, 0, 1, 0, 1, 0, 1};
    return scale[Modulo(semitones, 12)];
}

bool Chord::Has(int pitch) const {
    // Octaves do not matter: the 14 in "add9" matches a pitch 2 semitones above the root.
    for (int interval : intervals)
        if (Modulo(pitch - root - interval, 12) == 0) return true;
    return false;
}

std::optional<Chord> ParseChord(const std::string& text) {
    static const std::map<std::string, std::vector<int>> kinds = {
        {"", {0, 4, 7}},         {"m", {0, 3, 7}},         {"7", {0, 4, 7, 10}},   {"m7", {0, 3, 7, 10}},    {"maj7", {0, 4, 7, 11}},
        {"6", {0, 4, 7, 9}},     {"m6", {0, 3, 7, 9}},     {"sus4", {0, 5, 7}},    {"7sus4", {0, 5, 7, 10}}, {"add9", {0, 4, 7, 14}},
        {"9", {0, 4, 10, 14}},   {"maj9", {0, 4, 11, 14}}, {"m9", {0, 3, 10, 14}}, {"dim", {0, 3, 6}},       {"dim7", {0, 3, 6, 9}},
        {"m7b5", {0, 3, 6, 10}}, {"aug", {0, 4, 8}},       {"5", {0, 7}},
    };
    size_t at = 0, slash = text.find('/');
    auto root = ParseNoteName(text, at);
    if (!root) return {};
    // The kind lies between root and slash: "m7" in "Am7", empty and so major in "G/B".
    auto kind = kinds.find(text.substr(at, slash == std::string::npos ? slash : slash - at));
    if (kind == kinds.end()) return {};
    auto bass = slash == std::string::npos ? root : ParseNoteName(text, ++slash);
    if (!bass) return {};
    // Modulo brings a root such as "Cb" from -1 to 11.
    return Chord{text, Modulo(*root, 12), Modulo(*bass, 12), kind->second};
}

}  // namespace band
