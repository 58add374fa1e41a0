#pragma once
#include <functional>
#include <memory>
#include "maps/holders/MapHolderManagerBase.h"

namespace pimlo {

class BuilderChapterMap;
struct DMap;

/// Builds a chapter's map and prepares it for the player: which stages are open, and what a finger or a car can meet.
/// One builder serves the whole scene.
class StageMapBuilder : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    /// Gets the map and its stages, the first one first.
    using OnComplete = std::function<void(SceneObject& stageMap, MapHolders::Blocks stageBlockList)>;
    /// Without a text there is no call: the game goes back to the title.
    static void Build(SceneObject& parent, const DMap& map, OnComplete onComplete);

private:
    void OnComplete_BuildStageMap(SceneObject& map);
    static MapHolders::Blocks InitStageMapBlock(SceneObject& map);
    static void DisableColliderExceptStageAndDeco(SceneObject& map);
    static void ApplyMeshColliderToSlopePath(SceneObject& map);

    engine::Ref<SceneObject> parent;
    OnComplete onComplete;
    static inline engine::Ref<StageMapBuilder> instance;
};

}  // namespace pimlo
