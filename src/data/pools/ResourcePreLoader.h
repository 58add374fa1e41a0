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

/// Draws one of each object of a track with a hidden camera before the game begins, so that the first appearance of an object causes no
/// stall. Game scenes may have one.
class ResourcePreLoader : public engine::Component {
    struct Description;

public:
    /// The one of the current scene, or null.
    static ResourcePreLoader* Get() { return instance.Get(); }

    /// Draws one of each kind of object directly below `targetRoots`, the groups of a finished track, and all effects. Takes a second.
    void Load(const std::vector<engine::SceneObject*>& targetRoots, std::function<void()> onEnd);

    // ---- save and restore what another preloader may change: the depths of all cameras and the layers of pooled objects
    void SaveCamInfos();
    void RestoreCamInfos();
    void SaveObjectPoolInfoForRestore();
    void RestoreObjectPoolInfo();

    /// Returns copies of all effects of the game. Set by app/House.cpp.
    static inline std::vector<engine::SceneObject*> (*CreateEffects)() = [] { return std::vector<engine::SceneObject*>(); };

protected:
    void Awake() override { instance = this; }

private:
    void LoadBlocks(engine::SceneObject& root);
    void Add(engine::SceneObject& target);
    engine::Routine WarmUp();

    static inline engine::Ref<ResourcePreLoader> instance;

    engine::Ref<engine::Camera> loadCam;     // its object is only active while loading
    engine::Ref<engine::SceneObject> stage;  // parent of the copies, in view of loadCam
    std::vector<engine::Ref<engine::SceneObject>> targets;
    std::vector<std::pair<engine::Ref<engine::Camera>, int>> camInfos;           // cameras and their depths
    std::vector<std::pair<engine::Ref<engine::SceneObject>, int>> originLayers;  // the last entry is the object of ObjectPool itself
    std::function<void()> onEnd;
};

}  // namespace pimlo
