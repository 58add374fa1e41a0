#pragma once
#include <vector>
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

class ItemStageMapBlock;

/// The places below a map's "_Sign" as one walks, stages and points of the way alike.
std::vector<ItemStageMapBlock*> PlacesByPath(engine::SceneObject& map);

/// Notes on every place what it is for this player. Gives the stages, the first one first.
MapHolders::Blocks AddStageBlocks(engine::SceneObject& map, int lastOpenStage);

}  // namespace pimlo
