#pragma once
#include "core/singletons/SingletonMB.h"
#include "engine/base/NamedEnum.h"

namespace pimlo {

/// What a timed component does with its object when it has run out.
NAMED_ENUM(TYPE_CTS_END_ACTION, none, deactivate, destroy, custom);

/// The game clock: it stands while the game is paused or not ready, and follows the game's time scale.
/// All that moves, fades or waits during a run goes by it.
class CTSDeltaTimer : public SingletonMB<CTSDeltaTimer> {
    struct Description;

public:
    static inline float deltaTime = 0;  // seconds of game time in this frame

    static void Init() { instance(); }
    /// Seconds of this frame, if the game runs.
    static float Now();

protected:
    void Update() override { deltaTime = Now(); }
};

/// Waits for game time: `co_await CTSWaitForSeconds(0.5f);`
engine::Routine CTSWaitForSeconds(float duration);

}  // namespace pimlo
