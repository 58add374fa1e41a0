#pragma once
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

namespace pimlo {

/// Gives landings weight: the model goes down on its springs, and dust flies. Stands on a car's model.
class CarSprings : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void LateUpdate() override;

private:
    float softness = 1;
    engine::Ref<engine::ParticleSystem> dust;

    float height = 0, rise = 0;         // of the last frame: where it was, blocks per second
    float stretch = 0, stretching = 0;  // share of its height, and that per second
};

}  // namespace pimlo
