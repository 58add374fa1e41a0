#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// A lamp that goes on where it is dark.
class NightLight : public engine::Component {
    struct Description;

protected:
    void Start() override { Update(); }
    void Update() override;

private:
    engine::Ref<engine::SceneObject> lamp;
};

}  // namespace pimlo
