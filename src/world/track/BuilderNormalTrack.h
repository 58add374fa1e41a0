#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

struct DMap;

/// Builds a game's track from its map text.
class BuilderNormalTrack : public engine::Component {
    struct Description;

public:
    using OnLoaded = std::function<void(std::vector<std::string> records, std::string text)>;
    /// Without a text the game goes back to the title.
    void LoadMapData(std::shared_ptr<DMap> map, OnLoaded onComplete);
};

}  // namespace pimlo
