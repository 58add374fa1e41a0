#pragma once
#include <functional>
#include <string>
#include <utility>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace pimlo {

/// Shows one of everything that a track holds to a hidden camera before the game begins, so that nothing stalls at its first
/// appearance. A game scene may have one.
class ResourcePreLoader : public engine::Component {
    struct Description;

public:
    /// The scene's; none where it has no such thing.
    static ResourcePreLoader* Get() { return instance.Get(); }

    /// For the groups of a built track. Calls back after a second.
    void Load(const std::vector<engine::SceneObject*>& targetRoots, std::function<void()> onEnd);

    // ---- what a warm-up of one's own may change, and how to have it back: the order of the cameras, the layers of what pools keep
    void SaveCamInfos();
    void RestoreCamInfos();
    void SaveObjectPoolInfoForRestore();
    void RestoreObjectPoolInfo();

    /// Copies of all effects of the game. The room that has them fills it in.
    static inline std::vector<engine::SceneObject*> (*CreateEffects)() = [] { return std::vector<engine::SceneObject*>(); };

protected:
    void Awake() override { instance = this; }

private:
    void LoadBlocks(engine::SceneObject& root);
    void Add(engine::SceneObject& target);
    engine::Routine WarmUp();

    static inline engine::Ref<ResourcePreLoader> instance;

    engine::Ref<engine::Camera> loadCam;     // on an object of its own, which is active only meanwhile
    engine::Ref<engine::SceneObject> stage;  // stands in its view
    std::vector<engine::Ref<engine::SceneObject>> targets;
    std::vector<std::pair<engine::Ref<engine::Camera>, int>> camInfos;           // with their depths
    std::vector<std::pair<engine::Ref<engine::SceneObject>, int>> originLayers;  // the pools' own object comes last
    std::function<void()> onEnd;
};

}  // namespace pimlo
