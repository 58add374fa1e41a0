#pragma once
#include "core/config/CDSettings.h"
#include "engine/scene/Routine.h"

namespace pimlo {

/// Plays a movie in front of everything until its clip ends, or with `endsAtTouch` until the screen is touched. Ends at once if the movie
/// is missing. The movie file only contains the name of a template below "Films", so that downloaded files cannot load anything else.
engine::Routine PlayFilm(MovieInfo film, bool endsAtTouch);

}  // namespace pimlo
