#pragma once
#include <filesystem>
#include "sound/Sound.h"

namespace band {

/// Writes Vorbis for names that end in .ogg, else FLAC. The same sound always gives the same bytes.
void SaveSound(const std::filesystem::path& file, const Stereo& sound);
Stereo LoadSound(const std::filesystem::path& file);

}  // namespace band
