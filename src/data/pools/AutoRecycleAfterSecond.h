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

/// Particles that follow the game clock, as effects start and stop them.
class ClockParticles {
public:
    virtual ~ClockParticles() = default;
    virtual void Play() = 0;
    virtual void Stop() = 0;
};

/// Stands on pooled effects: plays all that moves on them from the beginning, and gives them back after a time of the game clock.
class AutoRecycleAfterSecond : public engine::Component {
    struct Description;

public:
    /// 0 seconds: until somebody calls `ResetAndRecycle`.
    void RecycleAfter(float timeLimit);
    void ResetAndRecycle();
    float SecondsLeft() const { return timeLimit == 0 ? std::numeric_limits<float>::infinity() : timeLimit - time; }
    float ShareLeft() const { return timeLimit == 0 ? 1 : 1 - time / timeLimit; }  // 1..0
    /// Without particles and fading the rest still shows: for machines that have enough to do.
    void SetParticleActive(bool active);

protected:
    void Awake() override;
    void Update() override;

private:
    float timeLimit = 0;
    float time = 0;
    engine::Ref<engine::Widget> widget;  // its own
    std::vector<engine::Ref<engine::Widget>> widgets;
    std::vector<engine::Ref<engine::UiTween>> tweens;
    std::vector<ClockParticles*> particles;            // parts of this object: they live as long as it does
    engine::Ref<engine::ParticleSystem> particleRoot;  // plays itself, where none of those does
};

}  // namespace pimlo
