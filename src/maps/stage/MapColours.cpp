/*
 * Gives the mesh renderers below a map this component's world, except where a renderer already has
 * one set.
 */
#include "maps/stage/MapColours.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(MapColours) { FIELDS(world); }

void MapColours::Paint(engine::SceneObject& map) const {
    for (auto* renderer : map.GetAllBelow<engine::MeshRenderer>(true)) {
        if (renderer->World().empty()) renderer->SetWorld(world);
    }
}

}  // namespace pimlo
