/*
 * Finds the places below a map's _Sign object and sorts them by path or by stage number.
 * AddStageBlocks() also makes the blocks from which the holder managers build their plates. A map
 * without _Sign gives empty lists.
 */
#include "maps/holders/MapPlaces.h"
#include <algorithm>
#include "maps/holders/LobbyStageMapBlock.h"
#include "world/maps/ItemStageMapBlock.h"

namespace pimlo {

static std::vector<ItemStageMapBlock*> Places(engine::SceneObject& map) {
    engine::SceneObject* signs = map.Child("_Sign");
    return signs ? signs->GetAllBelow<ItemStageMapBlock>(true) : std::vector<ItemStageMapBlock*>();
}

/// Older maps have no points between the stages and no path order: their stages are sorted by number.
std::vector<ItemStageMapBlock*> PlacesByPath(engine::SceneObject& map) {
    std::vector<ItemStageMapBlock*> places = Places(map);
    // A place with path order 0 and stage 4 sorts as 4. Equal keys keep the order in which the
    // places were found.
    std::ranges::stable_sort(places, {},
                             [](const ItemStageMapBlock* place) { return place->pathOrder ? place->pathOrder : place->stageNum; });
    return places;
}

MapHolders::Blocks AddStageBlocks(engine::SceneObject& map, int lastOpenStage) {
    std::vector<ItemStageMapBlock*> places = Places(map);
    std::ranges::stable_sort(places, {}, &ItemStageMapBlock::stageNum);
    MapHolders::Blocks stages;
    for (ItemStageMapBlock* place : places) {
        auto& block = engine::world.Create("LobbyStageMapBlock", &place->Owner()).Add<LobbyStageMapBlock>();
        // With lastOpenStage 5, stage 5 is usable and stage 6 is not; a point with number 0 is
        // usable too.
        block.Init(place->stageNum, place->pathOrder, place->stageNum <= lastOpenStage, place->reward);
        if (place->stageNum > 0) stages.push_back(&block);
    }
    return stages;
}

}  // namespace pimlo
