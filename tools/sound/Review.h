// Checks of a song's melodies and harmonies, printed by "build-sounds RECIPES tunes".
#pragma once
#include "sound/Arranger.h"

namespace band {

/// Returns a line for each melody: its range, its leaps, and how many notes on strong beats belong to their chord.
std::vector<std::string> ReviewTunes(const Song& song, const Play& play);

/// Finds notes a semitone apart (or a semitone and octaves) that sound together for at least a quarter of a second.
std::vector<std::string> FindClashes(const Song& song, const Play& play);

}  // namespace band
