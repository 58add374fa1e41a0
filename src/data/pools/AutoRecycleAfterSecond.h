#pragma once
#include <limits>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
class UiTween;
class Widget;
}  // namespace engine

namespace pimlo {

/// Interface of particles that run on the game clock. Effects start and stop them through it.
class ClockParticles {
public:
    virtual ~ClockParticles() = default;
    virtual void Play() = 0;
    virtual void Stop() = 0;
};

/// Component of pooled effects: restarts all their tweens and particles, and returns them to the pool after some seconds of game time.
class AutoRecycleAfterSecond : public engine::Component {
    struct Description;

public:
    /// Starts the effect. With 0 seconds it lasts until ResetAndRecycle() is called.
    void RecycleAfter(float timeLimit);
    void ResetAndRecycle();
    float SecondsLeft() const { return timeLimit == 0 ? std::numeric_limits<float>::infinity() : timeLimit - time; }
    /// Turns particles and alpha tweens on or off. Effects do without them at lower game qualities.
    void SetParticleActive(bool active);

protected:
    void Awake() override;
    void Update() override;

private:
    float timeLimit = 0;  // seconds; 0 = none
    float time = 0;
    engine::Ref<engine::Widget> widget;  // on this object; may be null
    std::vector<engine::Ref<engine::Widget>> widgets;
    std::vector<engine::Ref<engine::UiTween>> tweens;
    std::vector<ClockParticles*> particles;            // below this object, so they live as long as it does
    engine::Ref<engine::ParticleSystem> particleRoot;  // used if `particles` is empty
};

}  // namespace pimlo
