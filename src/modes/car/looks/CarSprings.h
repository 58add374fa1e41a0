#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
class ParticleSystem;
}  // namespace engine

namespace pimlo {

class CarControl;
class CTSAnimation;

/// Gives a car weight. It stretches as it leaps and goes down on its springs where it lands, with a thud and some dust; its tail
/// swings out of bends, it leans, and its nose tells whether it is getting faster. All of that follows from how the car moves.
/// Stands on the model, beside the clips of what obstacles do to it; they come first.
class CarSprings : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void LateUpdate() override;

private:
    struct Way {
        float rise = 0, ahead = 0;  // blocks per second
        float yaw = 0;
    };
    /// Swings back to 0. Frames of any length lead to the same place.
    struct Spring {
        float frequency, damping;  // radians per second; with a damping of 1 it would come back without a swing
        float at = 0, speed = 0;
        void Step(float seconds);
        bool IsAtRest() const { return at == 0 && speed == 0; }
    };

    void Rest();
    void Follow(const Way& now, float seconds);
    void Land(float impact);
    void Bend(float degrees);
    void Fall(bool isFallingNow, float seconds);
    float Interest() const;
    void Pose();

    std::vector<engine::Ref<engine::AudioSource>> thuds;  // in turn
    engine::Ref<engine::ParticleSystem> dust, skid;
    engine::Ref<engine::SceneObject> driver;  // sits loosely
    engine::Ref<CarControl> car;
    engine::Ref<CTSAnimation> reactions;
    std::size_t nextThud = 0;

    engine::Vec3 place{0};  // in the last frame
    Way way;
    float gaze = 0;  // degrees to the right
    bool isBending = false, isFalling = false, isLanding = false;
    Spring stretch{24, 0.34f};                               // a share of its height
    Spring lean{17, 0.4f}, swing{15, 0.5f}, nod{15, 0.36f};  // degrees about z, y and x
};

}  // namespace pimlo
