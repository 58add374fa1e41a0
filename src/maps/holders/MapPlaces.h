#pragma once
#include <vector>
#include "engine/scene/SceneObject.h"

namespace pimlo {

class ItemStageMapBlock;

/// The places below a map's "_Sign", stages and points of the way alike.
std::vector<ItemStageMapBlock*> PlacesByStage(engine::SceneObject& map);
std::vector<ItemStageMapBlock*> PlacesByPath(engine::SceneObject& map);  // as one walks

}  // namespace pimlo
