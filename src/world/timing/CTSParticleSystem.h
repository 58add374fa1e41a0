#pragma once
#include "core/time/CTSDeltaTimer.h"
#include "data/pools/AutoRecycleAfterSecond.h"

namespace engine {
class ParticleSystem;
}

namespace pimlo {

NAMED_ENUM(TYPE_CTS_END_ACTION_PARTICLE, deactivateRenderer);

/// Makes the particles of its object stand while the game is paused, and tells their end.
class CTSParticleSystem : public engine::Component, public ClockParticles {
    struct Description;

public:
    /// Once; by itself when the component is created, earlier for those that wait hidden in a pool.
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
    bool simulates = false;  // moved by exactly the game's time, for replays; else the engine plays it
    bool started = false, pause = false;
};

}  // namespace pimlo
