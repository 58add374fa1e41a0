// Names of pitches and chords.
#pragma once
#include <optional>
#include <string>
#include <vector>

namespace band {

/// Remainder that is never negative.
inline int Modulo(int value, int by) { return (value % by + by) % by; }

/// Reads a pitch by name or in hertz: "f#5" gives 78, "880" gives 81. None if it is neither.
std::optional<double> ParsePitch(const std::string& text);

/// Returns whether a distance from the key note, in semitones, belongs to the major scale.
bool InMajorScale(int semitones);

struct Chord {
    std::string name;
    int root = 0, bass = 0;      // 0 to 11, C is 0
    std::vector<int> intervals;  // above the root: 0 4 7 ...

    bool Has(int pitch) const;
};

/// Reads a chord such as "Am7" or "G/B"; none if it is not one.
std::optional<Chord> ParseChord(const std::string& text);

}  // namespace band
