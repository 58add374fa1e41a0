#pragma once
#include "core/config/CDSettings.h"
#include "engine/scene/Routine.h"

namespace pimlo {

/// Shows a film over everything, until its clip ends or a finger touches the screen. Missing ones are over at once.
/// The file of a film names a template below "Films": what comes from the network can only choose among those.
engine::Routine PlayFilm(MovieInfo film);

}  // namespace pimlo
