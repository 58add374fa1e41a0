// What a teacher would ask about a song.
#pragma once
#include "sound/Arranger.h"

namespace band {

/// One line a melody: range, leaps, strong beats that meet their chord.
std::vector<std::string> ReviewTunes(const Song& song, const Play& play);

/// Notes a semitone apart (or that and octaves) that sound together for long enough to hurt.
std::vector<std::string> FindClashes(const Song& song, const Play& play);

}  // namespace band
