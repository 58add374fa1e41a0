// Effects that all instruments share.
#pragma once
#include "sound/Sound.h"

namespace band {

/// Adds the reverb of a small room, which falls by 60 dB in `seconds`.
void AddRoom(const Stereo& send, Stereo& out, double seconds);

/// Adds a copy with slowly changing pitch on each side, so that one instrument sounds like several.
void AddChorus(const Stereo& send, Stereo& out);

}  // namespace band
