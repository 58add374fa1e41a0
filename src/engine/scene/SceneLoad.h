#pragma once
#include <string>
#include <vector>
#include "engine/template/Template.h"

namespace engine {

/// The scene that comes next. In the background, what it needs is loaded a little every frame while the old one runs.
class SceneLoad {
public:
    /// False, with an error in the log, when there is no such scene: a template below "Scenes".
    bool Begin(std::string name, bool inBackground);
    bool IsUnderWay() const { return scene; }
    float Progress() const { return assets.empty() ? 0 : float(loaded) / float(assets.size()); }
    /// Loads some more. Is all of it there?
    bool Step();
    /// The scene's template, and its name; then nothing is under way any more.
    const Template& Take(std::string& name);

private:
    std::string name;
    const Template* scene = nullptr;
    std::vector<Template::AssetName> assets;
    std::size_t loaded = 0;
};

}  // namespace engine
