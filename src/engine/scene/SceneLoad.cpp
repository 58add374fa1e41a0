#include "engine/scene/SceneLoad.h"
#include <algorithm>
#include <utility>
#include "engine/base/Log.h"

namespace engine {

bool SceneLoad::Begin(std::string wanted, bool inBackground) {
    const Template* found = Resources::Load<Template>("Scenes/" + wanted);
    if (!found) {
        Log::Error("no scene {}", wanted);
        return false;
    }
    name = std::move(wanted);
    scene = found;
    loaded = 0;
    assets = inBackground ? scene->Assets() : std::vector<Template::AssetName>();
    return true;
}

/// Loads a quarter of the assets per frame. There is no time limit instead, so that a run takes the same number of frames on every machine.
bool SceneLoad::Step() {
    if (loaded == assets.size()) return true;
    const std::size_t end = std::min(loaded + assets.size() / 4 + 1, assets.size());
    for (; loaded < end; ++loaded) Resources::Load(assets[loaded].path, *assets[loaded].type);
    return false;
}

const Template& SceneLoad::Take(std::string& to) {
    to = std::move(name);
    assets.clear();
    return *std::exchange(scene, nullptr);
}

}  // namespace engine
