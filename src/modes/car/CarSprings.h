#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
class ParticleSystem;
}  // namespace engine

namespace pimlo {

/// Gives landings weight: the model goes down on its springs, with a thud and some dust. Stands on a car's model.
class CarSprings : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void LateUpdate() override;

private:
    float softness = 1;
    engine::Ref<engine::ParticleSystem> dust;
    std::vector<engine::Ref<engine::AudioSource>> thuds;  // in turn
    std::size_t nextThud = 0;

    float height = 0, rise = 0;         // of the last frame: where it was, blocks per second
    float stretch = 0, stretching = 0;  // share of its height, and that per second
};

}  // namespace pimlo
