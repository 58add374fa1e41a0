#pragma once
#include <vector>
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

class ItemStageMapBlock;

/// Returns all places of a map in path order: stages and the points between them.
std::vector<ItemStageMapBlock*> PlacesByPath(engine::SceneObject& map);

/// Adds a LobbyStageMapBlock to every place of a map. Returns those of the stages, ordered by stage number.
MapHolders::Blocks AddStageBlocks(engine::SceneObject& map, int lastOpenStage);

}  // namespace pimlo
