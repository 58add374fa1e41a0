#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
class ParticleSystem;
}  // namespace engine

namespace pimlo {

class CTSAnimation;

/// Gives a car weight: where it lands it goes down on its springs, with a thud and some dust, and it leans out of its bends.
/// Stands on the model, beside the clips of what obstacles do to it; they come first.
class CarSprings : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void LateUpdate() override;

private:
    /// Swings back to 0, three times or so.
    struct Spring {
        void Step(float seconds);
        bool IsAtRest() const { return at == 0 && speed == 0; }
        float at = 0, speed = 0;
    };
    void Land(float impact);

    std::vector<engine::Ref<engine::AudioSource>> thuds;  // in turn
    engine::Ref<engine::ParticleSystem> dust;
    engine::Ref<CTSAnimation> reactions;
    std::size_t nextThud = 0;

    float height = 0, rise = 0, yaw = 0;  // in the last frame: where it was, blocks per second, degrees
    Spring stretch, lean;                 // a share of its height; degrees
};

}  // namespace pimlo
