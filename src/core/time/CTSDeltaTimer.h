#pragma once
#include "core/singletons/SingletonMB.h"
#include "engine/base/NamedEnum.h"

namespace pimlo {

/// What a timed component does with its object when its time is up.
NAMED_ENUM(TYPE_CTS_END_ACTION, none, deactivate, destroy, custom);

/// The game clock. It stops while the game is paused or not ready, and follows Game::timeScale.
/// Everything that moves, fades or waits during a run uses it.
class CTSDeltaTimer : public SingletonMB<CTSDeltaTimer> {
    struct Description;

public:
    static inline float deltaTime = 0;  // seconds of game time in this frame

    static void Init() { instance(); }
    /// Seconds of game time in this frame; 0 while the clock is stopped. Correct even before Update() has set deltaTime.
    static float Now();

protected:
    void Update() override { deltaTime = Now(); }
};

/// Waits for game time: `co_await CTSWaitForSeconds(0.5f);`
engine::Routine CTSWaitForSeconds(float duration);

}  // namespace pimlo
