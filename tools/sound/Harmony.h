// Names of pitches and chords.
#pragma once
#include <optional>
#include <string>
#include <vector>

namespace band {

/// Remainder that is never negative.
inline int Modulo(int value, int by) { return (value % by + by) % by; }

/// "f#5" gives 78; "880" (hertz) works too.
std::optional<double> ParsePitch(const std::string& text);

/// The steps of the major scale, in semitones.
bool InMajorScale(int semitones);

struct Chord {
    std::string name;
    int root = 0, bass = 0;      // 0 to 11, C is 0
    std::vector<int> intervals;  // above the root: 0 4 7 ...

    bool Has(int pitch) const;
};

/// "Am7", "G/B"
std::optional<Chord> ParseChord(const std::string& text);

}  // namespace band
