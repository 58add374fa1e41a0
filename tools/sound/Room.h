// The effects that all instruments share.
#pragma once
#include "sound/Sound.h"

namespace band {

/// A small room with wooden walls, whose echo dies within the seconds.
void AddRoom(const Stereo& send, Stereo& out, double seconds);

/// Two slowly drifting copies, one a side: makes one reed or string sound like several.
void AddChorus(const Stereo& send, Stereo& out);

}  // namespace band
