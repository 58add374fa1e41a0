#pragma once
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

namespace pimlo {

/// Keeps rain, snow or sand in front of the camera, so that the effect need not cover the whole track. It also runs before the race starts,
/// and pauses with the game.
class WeatherFollower : public engine::Component {
    struct Description;

protected:
    void Start() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::ParticleSystem> falling;
};

}  // namespace pimlo
