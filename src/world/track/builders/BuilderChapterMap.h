#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

struct DMap;

/// Builds a map of the lobby, a few objects per frame.
class BuilderChapterMap : public engine::Component {
    struct Description;

public:
    using OnBuilt = std::function<void(engine::SceneObject& track)>;
    /// Loads and builds the map. If it cannot be loaded, the game returns to the title and onComplete is not called.
    void Init(const DMap& map, OnBuilt onComplete);

private:
    static constexpr int createCountPerUpdate = 30;
    engine::Routine Build(std::vector<std::string> records);

    OnBuilt onCompleteBuild;
};

}  // namespace pimlo
