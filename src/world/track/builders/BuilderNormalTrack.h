#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

class ItemBase;
class UidMap;
struct DMap;

/// Builds the track of a game from its map text. Static objects are built at once. Objects on moving blocks, and those that refer to other
/// objects, follow in the next frame.
class BuilderNormalTrack : public engine::Component {
    struct Description;

public:
    using OnLoaded = std::function<void(std::vector<std::string> records, std::string text)>;
    using OnBuilt = std::function<void(std::string roadPath)>;

    BuilderNormalTrack();
    ~BuilderNormalTrack() override;
    /// If the map cannot be loaded, the game returns to the title and onComplete is not called.
    void LoadMapData(std::shared_ptr<DMap> map, OnLoaded onComplete);
    void Build(std::vector<std::string> records, std::string text, OnBuilt onComplete);

private:
    using Records = std::vector<std::string_view>;
    void CreateMapObjects(const Records& of, engine::SceneObject& track);
    engine::Routine BuildRest(engine::Ref<engine::SceneObject> track);
    void FinishBuild(engine::SceneObject& track);

    OnBuilt onCompleteBuild;
    std::vector<std::string> records;
    std::string text;
    std::unique_ptr<UidMap> transformRevKeys;
    Records onHolders, shadowDataList;         // built in the next frame
    Records delayedDataList, bossDataList;     // built last, because they refer to other objects
    std::vector<engine::Ref<ItemBase>> items;  // their shadows are initialised at the end
};

}  // namespace pimlo
