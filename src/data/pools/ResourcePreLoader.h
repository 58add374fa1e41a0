#pragma once
#include <functional>
#include <string>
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
    std::function<void()> onEnd;
};

}  // namespace pimlo
