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

/// Builds a game's track from its map text: all that stands at once, in the next frame what moving blocks carry and what leads
/// to other objects.
class BuilderNormalTrack : public engine::Component {
    struct Description;

public:
    using OnLoaded = std::function<void(std::vector<std::string> records, std::string text)>;
    using OnBuilt = std::function<void(std::string roadPath)>;

    BuilderNormalTrack();
    ~BuilderNormalTrack() override;
    /// Without a text the game goes back to the title.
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
    Records onHolders, shadowDataList;         // for the next frame
    Records delayedDataList, bossDataList;     // they lead to objects that are built before them
    std::vector<engine::Ref<ItemBase>> items;  // their shadows come last
};

}  // namespace pimlo
