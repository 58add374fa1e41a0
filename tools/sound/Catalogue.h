#pragma once
#include <functional>
#include "sound/Render.h"

namespace band {

/// One file to be made.
struct Job {
    std::string file;  // below the output folder
    bool loop = false;
    std::function<Rendering()> render;
    std::string recipe;  // all the text that the sound depends on
};

/// A file for every song's play and every effect; several for effects with steps (coin_01 ...) or takes (jump_a ...).
std::vector<Job> Catalogue(const Recipes& recipes);

/// Renders on all cores (or as many as the variable JOBS says) what is missing or whose recipe or synthesiser has changed;
/// deletes what has no recipe any more. Returns the number of files rendered.
int RenderChanged(const std::vector<Job>& jobs, const std::filesystem::path& folder);

}  // namespace band
