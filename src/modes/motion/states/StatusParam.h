/*
 * Keeps one countdown per state; a state is on while its timer is above 0. The setters fill the
 * timers, Update() drains them and Reset() clears all three along with the stun effect.
 */
#pragma once
#include "engine/base/Object.h"

namespace engine {
class Template;
}

namespace pimlo {

class AutoRecycleAfterSecond;
class ParamControl;

/// Temporary states of a car: invulnerable, stunned, or driving in reverse.
class StatusParam {
public:
    explicit StatusParam(ParamControl& ctlParam);
    void Reset();
    void Update();  // called each frame

    // In all three setters the new duration replaces the time left, even if it is shorter.
    void SetMomentaryShield(float duration);
    void SetStun(float duration);
    void SetReverse(float duration) { reverseDuration = duration; }

    bool IsMomentaryShield() const { return momentaryShieldDuration > 0; }
    bool IsStun() const { return stunDuration > 0; }
    bool IsReverse() const { return reverseDuration > 0; }
    bool IsAbnormal() const { return IsStun() || IsReverse(); }

    float momentaryShieldDuration = 0, stunDuration = 0, reverseDuration = 0;  // seconds left

private:
    void DestroyEffect_Stun();

    ParamControl& ctlParam;
    // May be null if the effect did not load; the stun then works without a visible effect.
    const engine::Template* stun;
    engine::Ref<AutoRecycleAfterSecond> stunGfx;
};

}  // namespace pimlo
