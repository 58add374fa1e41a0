#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

namespace pimlo {

/// Reports when all particle systems below `target` have finished.
class ParticleEndChecker : public engine::Component {
    struct Description;

public:
    void Check(std::function<void()> onEnd);  // calls onEnd once; within this call if nothing plays

protected:
    void Awake() override;

private:
    engine::Routine Watch();
    bool IsAnyPlaying() const;

    engine::Ref<engine::SceneObject> target;
    std::vector<engine::Ref<engine::ParticleSystem>> particleList;
    std::function<void()> onEnd;
};

}  // namespace pimlo
