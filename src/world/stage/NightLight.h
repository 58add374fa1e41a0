#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Switches a lamp on while the ambient light is dark.
class NightLight : public engine::Component {
    struct Description;

protected:
    void Start() override { Update(); }
    void Update() override;

private:
    engine::Ref<engine::SceneObject> lamp;
};

}  // namespace pimlo
