#pragma once
#include <functional>
#include "maps/holders/MapBuilderBase.h"
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

/// Builds the lobby map of an adventure chapter: marks the unlocked stages, and sets up colliders for taps and for the ground.
class StageMapBuilder : public MapBuilderBase<StageMapBuilder> {
    struct Description;
    friend MapBuilderBase;

public:
    /// Receives the map and its stages, ordered by number.
    using OnComplete = std::function<void(SceneObject& stageMap, MapHolders::Blocks stageBlockList)>;
    static void Build(SceneObject& parent, const DMap& map, OnComplete onComplete);

private:
    void Finish(SceneObject& map);
    static void DisableColliderExceptStageAndDeco(SceneObject& map);
    static void ApplyMeshColliderToSlopePath(SceneObject& map);

    OnComplete onComplete;
};

}  // namespace pimlo
