#pragma once
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

namespace pimlo {

/// Keeps rain, snow and sand where the player looks: a whole track of them would be far too many. They fall before a race begins,
/// too, and stand still with everything else in a pause.
class WeatherFollower : public engine::Component {
    struct Description;

protected:
    void Start() override;
    void LateUpdate() override;

private:
    float ahead = 21;  // blocks along the view, where the car is
    engine::Ref<engine::ParticleSystem> falling;
};

}  // namespace pimlo
