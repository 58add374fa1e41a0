/*
 * Copies its palette name into the global render settings; the component enabled last wins.
 */
#include "world/stage/WorldLook.h"
#include "engine/draw/RenderSettings.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(WorldLook) { FIELDS(world); }

void WorldLook::OnEnable() { engine::RenderSettings::world = world; }

}  // namespace pimlo
