#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

struct DMap;

/// Builds a map of the lobby, a few objects in every frame.
class BuilderChapterMap : public engine::Component {
    struct Description;

public:
    using OnBuilt = std::function<void(engine::SceneObject& track)>;
    /// Without a text the game goes back to the title.
    void Init(const DMap& map, OnBuilt onComplete);

private:
    static constexpr int createCountPerUpdate = 30;
    engine::Routine Build(std::vector<std::string> records);

    OnBuilt onCompleteBuild;
};

}  // namespace pimlo
