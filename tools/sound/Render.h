#pragma once
#include "sound/Recipes.h"

namespace band {

struct Rendering {
    Stereo sound;
    double clipped = 0;  // decibels that the highest peak lost
};

/// step: the pitch that "$" stands for.
Rendering RenderEffect(const Recipes& recipes, const Effect& effect, double step, int take);
Rendering RenderSong(const Recipes& recipes, const Song& song, const Play& play);

/// A song before its loudness is set; with a name, that instrument alone.
Stereo MixSong(const Recipes& recipes, const Song& song, const Play& play, const std::string& only = "");

}  // namespace band
