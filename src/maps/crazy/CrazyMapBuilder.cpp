/*
 * Builds the map of a crazy chapter on top of MapBuilderBase. Build() keeps the callback for
 * Finish(), which adds the stage plates and sets up CrazyMapHolderManager before it hands over the
 * map, so the callback can already use both.
 */
#include "maps/crazy/CrazyMapBuilder.h"
#include <utility>
#include "core/G.h"
#include "engine/template/Describe.h"
#include "maps/holders/CrazyMapHolderManager.h"
#include "maps/holders/MapPlaces.h"
#include "net/records/runs/DCrazyLobby.h"

namespace pimlo {

DESCRIBE(CrazyMapBuilder) {}

void CrazyMapBuilder::Build(SceneObject& parent, const DMap& map, OnComplete onComplete) {
    Begin(parent, map).onComplete = std::move(onComplete);
}

void CrazyMapBuilder::Finish(SceneObject& map) {
    map.name = "CrazyMap";
    const int current = G::LOBBY_CRA && G::LOBBY_CRA->stage ? G::LOBBY_CRA->stage->id : 0;
    CrazyMapHolderManager::Init(map, AddStageBlocks(map, current));
    if (const OnComplete then = std::exchange(onComplete, {})) then(map);
}

}  // namespace pimlo
