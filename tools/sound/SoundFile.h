#pragma once
#include <filesystem>
#include "sound/Sound.h"

namespace band {

/// As Vorbis for .ogg, else as FLAC. The same sound gives the same bytes.
void SaveSound(const std::filesystem::path& file, const Stereo& sound);
Stereo LoadSound(const std::filesystem::path& file);

}  // namespace band
