#pragma once
#include "core/time/CTSDeltaTimer.h"
#include "data/pools/AutoRecycleAfterSecond.h"

namespace engine {
class ParticleSystem;
}

namespace pimlo {

NAMED_ENUM(TYPE_CTS_END_ACTION_PARTICLE, deactivateRenderer);

/// Pauses the particles of its object with the game, and performs `endAction` when they have finished.
class CTSParticleSystem : public engine::Component, public ClockParticles {
    struct Description;

public:
    /// Called by Awake(), and before the race for inactive objects, whose Awake() is still to come. Further calls do nothing.
    void Init();
    void Play() override;
    void Stop() override;

protected:
    void Awake() override { Init(); }
    void OnEnable() override;
    void Update() override;

private:
    void UpdateOriginal();
    bool HasEnded() const;

    TYPE_CTS_END_ACTION endAction = TYPE_CTS_END_ACTION::deactivate;
    TYPE_CTS_END_ACTION_PARTICLE customAction = TYPE_CTS_END_ACTION_PARTICLE::deactivateRenderer;
    engine::Ref<engine::ParticleSystem> ps;
    bool simulates = false;  // advanced by exactly the game's time, for replays; otherwise played by the engine
    bool started = false, pause = false;
};

}  // namespace pimlo
