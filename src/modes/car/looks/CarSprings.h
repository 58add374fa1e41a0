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

/// Makes a car look heavy: it stretches in a jump, compresses on landing with a thud and dust, leans and swings out in turns, and pitches
/// when its speed changes. All of this is derived from the movement of the car. Component of the model, whose clips for reactions to
/// obstacles take precedence.
class CarSprings : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void LateUpdate() override;

private:
    /// Movement of the car in one frame.
    struct Way {
        float rise = 0, ahead = 0;  // blocks per second
        float yaw = 0;              // degrees
    };
    /// Damped spring that swings back to 0. Independent of the frame rate.
    struct Spring {
        float frequency, damping;  // radians per second; damping ratio, which must be below 1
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

    std::vector<engine::Ref<engine::AudioSource>> thuds;  // landing sounds, played in turn
    engine::Ref<engine::ParticleSystem> dust, skid;
    engine::Ref<engine::SceneObject> driver;  // sways relative to the car
    engine::Ref<CarControl> car;
    engine::Ref<CTSAnimation> reactions;
    std::size_t nextThud = 0;

    engine::Vec3 place{0};  // position in the last frame
    Way way;                // movement in the last frame
    float gaze = 0;         // of the driver, degrees to the right
    bool isBending = false, isFalling = false, isLanding = false;
    Spring stretch{24, 0.34f};                               // fraction of the height
    Spring lean{17, 0.4f}, swing{15, 0.5f}, nod{15, 0.36f};  // degrees about z, y and x
};

}  // namespace pimlo
