#pragma once
#include <functional>
#include "sound/Render.h"

namespace band {

/// A sound file to render.
struct Job {
    std::string file;  // below the output folder
    bool loop = false;
    std::function<Rendering()> render;
    std::string recipe;  // all recipe text that the sound depends on, to notice changes
};

/// Lists all sound files: one for each "play" of a song and each effect, or several for effects with steps (coin_01 ...) or takes (jump_a
/// ...).
std::vector<Job> Catalogue(const Recipes& recipes);

/// Renders the files that are missing, or whose recipe or synthesiser has changed, and deletes files without a recipe. Uses all cores, or
/// as many as the environment variable JOBS says. Returns the number of files rendered.
int RenderChanged(const std::vector<Job>& jobs, const std::filesystem::path& folder);

}  // namespace band
