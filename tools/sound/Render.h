#pragma once
#include "sound/Recipes.h"

namespace band {

struct Rendering {
    Stereo sound;
    double clipped = 0;  // by how much clipping lowered the highest peak, in decibels
};

/// `step` is the pitch that "$" stands for.
Rendering RenderEffect(const Recipes& recipes, const Effect& effect, double step, int take);
Rendering RenderSong(const Recipes& recipes, const Song& song, const Play& play);

/// Returns a song before its loudness is set, or only one of its instruments.
Stereo MixSong(const Recipes& recipes, const Song& song, const Play& play, const std::string& only = "");

}  // namespace band
