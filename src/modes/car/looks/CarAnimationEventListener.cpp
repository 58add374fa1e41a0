/*
 * Turns the sound types of animation clips into game events, only for a car with isActor set.
 * Footsteps have events of their own and must pass CanPlayFootSound(); the other types share one
 * event that carries the type.
 */
#include "modes/car/looks/CarAnimationEventListener.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/sound/SoundType.h"
#include "engine/template/Describe.h"
#include "modes/car/CarControl.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/SlopeParam.h"
#include "modes/motion/moves/TeleportParam.h"

namespace pimlo {

DESCRIBE(CarAnimationEventListener) { OPERATIONS(PlaySound, PlaySoundByName); }

void CarAnimationEventListener::PlaySound(ANI_SOUND_TYPE type) {
    if (!ctlCar || !ctlCar->isActor) return;
    // Points to the function that creates the footstep event. It stays null for other types, and
    // the event is created only after the ground check.
    EGameEvent& (*step)() = nullptr;
    if (type == ANI_SOUND_TYPE::FootStep) step = &EventCreator::FootStepAniSoundEvent;
    if (type == ANI_SOUND_TYPE::FootStep_L) step = &EventCreator::FootStepLeftAniSoundEvent;
    if (type == ANI_SOUND_TYPE::FootStep_R) step = &EventCreator::FootStepRightAniSoundEvent;
    if (!step) return G::DispatchEvent(EventCreator::AniSoundEvent(type));
    if (CanPlayFootSound()) G::DispatchEvent(step());
}

bool CarAnimationEventListener::CanPlayFootSound() const {
    const ParamControl& param = *ctlCar->ctlParam;
    // isLoaded is tested first, so the moves are not read before it is set.
    if (!param.isLoaded || param.teleport->active || param.jump->Active()) return false;
    return ctlCar->hitStatus.groundHit || param.slope->IsLocated();
}

}  // namespace pimlo
