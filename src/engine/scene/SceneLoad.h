#pragma once
#include <string>
#include <vector>
#include "engine/template/Template.h"

namespace engine {

/// Loads the next scene. In the background, its assets are loaded over several frames while the old scene runs.
class SceneLoad {
public:
    /// Returns false, and logs an error, if there is no template "Scenes/<name>".
    bool Begin(std::string name, bool inBackground);
    bool IsUnderWay() const { return scene; }
    /// Loads some more assets. Returns true once all are loaded.
    bool Step();
    /// Ends the loading. Returns the scene's template and sets `name`.
    const Template& Take(std::string& name);

private:
    std::string name;
    const Template* scene = nullptr;
    std::vector<Template::AssetName> assets;
    std::size_t loaded = 0;
};

}  // namespace engine
