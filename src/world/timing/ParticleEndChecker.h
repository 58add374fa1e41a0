#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

namespace pimlo {

/// Tells when the last particles of an object have gone.
class ParticleEndChecker : public engine::Component {
    struct Description;

public:
    void Check(std::function<void()> onEnd);  // inside this call, if nothing plays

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
