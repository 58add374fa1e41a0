#include "maps/holders/MapPlaces.h"
#include <algorithm>
#include "world/maps/ItemStageMapBlock.h"

namespace pimlo {

static std::vector<ItemStageMapBlock*> Places(engine::SceneObject& map) {
    engine::SceneObject* signs = map.Child("_Sign");
    return signs ? signs->GetAllBelow<ItemStageMapBlock>(true) : std::vector<ItemStageMapBlock*>();
}

std::vector<ItemStageMapBlock*> PlacesByStage(engine::SceneObject& map) {
    std::vector<ItemStageMapBlock*> places = Places(map);
    std::ranges::stable_sort(places, {}, &ItemStageMapBlock::stageNum);
    return places;
}

/// Older maps have no points between the stages, and their stages no order of their own.
std::vector<ItemStageMapBlock*> PlacesByPath(engine::SceneObject& map) {
    std::vector<ItemStageMapBlock*> places = Places(map);
    std::ranges::stable_sort(places, {},
                             [](const ItemStageMapBlock* place) { return place->pathOrder ? place->pathOrder : place->stageNum; });
    return places;
}

}  // namespace pimlo
