/*
 * Starts, counts down and ends the temporary states, with events for the momentary shield and a
 * pooled effect for the stun. The timers run down only on the player's car, since Update() returns
 * at once for others.
 */
#include "modes/motion/states/StatusParam.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "modes/car/CarControl.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"

namespace pimlo {

StatusParam::StatusParam(ParamControl& ctlParam)
    : ctlParam(ctlParam), stun(ResourceAssetService::Load<engine::Template>(PrefabUtil::GetCarVfx(TYPE_CAR_VFX::stun))) {
    if (stun) ObjectPool::CreatePool(stun, 1);
}

// The shield is tested before the timers are cleared, or its end would go unannounced.
void StatusParam::Reset() {
    if (IsMomentaryShield()) G::DispatchEvent(EventCreator::EndUnBeatablePimlo());
    momentaryShieldDuration = stunDuration = reverseDuration = 0;
    DestroyEffect_Stun();
}

void StatusParam::Update() {
    if (!ctlParam.isActor) return;
    const float seconds = Game::DeltaTime();
    if (IsMomentaryShield()) {
        momentaryShieldDuration = std::max(momentaryShieldDuration - seconds, 0.f);
        // The timer was above 0 a moment ago, so the end is announced once, in the frame in which
        // it reaches 0.
        if (!IsMomentaryShield()) G::DispatchEvent(EventCreator::EndUnBeatablePimlo());
    }
    stunDuration = std::max(stunDuration - seconds, 0.f);
    reverseDuration = std::max(reverseDuration - seconds, 0.f);
}

void StatusParam::SetMomentaryShield(float duration) {
    momentaryShieldDuration = duration;
    // Without energy the timer is still set, but no start event is sent.
    if (ctlParam.energy->remains > 0) G::DispatchEvent(EventCreator::StartUnBeatablePimlo());
}

void StatusParam::SetStun(float duration) {
    // The old effect goes first, because `stunGfx` can hold only one.
    DestroyEffect_Stun();
    stunDuration = duration;
    if (stun) stunGfx = PrefabUtil::CreateGfx(*stun, &ctlParam.ctlCar.Owner());
    if (stunGfx) stunGfx->RecycleAfter(duration);
}

void StatusParam::DestroyEffect_Stun() {
    // RecycleAfter() may already have returned the effect to the pool; an inactive one is
    // therefore not recycled again.
    if (stunGfx && stunGfx->Owner().IsActive()) stunGfx->ResetAndRecycle();
    stunGfx = nullptr;
}

}  // namespace pimlo
