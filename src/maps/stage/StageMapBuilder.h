#pragma once
#include <functional>
#include "maps/holders/MapBuilderBase.h"
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

/// Prepares a chapter's map for the player: which stages are open, and what a finger or a car can meet.
class StageMapBuilder : public MapBuilderBase<StageMapBuilder> {
    struct Description;
    friend MapBuilderBase;

public:
    /// Gets the map and its stages, the first one first.
    using OnComplete = std::function<void(SceneObject& stageMap, MapHolders::Blocks stageBlockList)>;
    static void Build(SceneObject& parent, const DMap& map, OnComplete onComplete);

private:
    void Finish(SceneObject& map);
    static void DisableColliderExceptStageAndDeco(SceneObject& map);
    static void ApplyMeshColliderToSlopePath(SceneObject& map);

    OnComplete onComplete;
};

}  // namespace pimlo
