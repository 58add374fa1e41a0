/*
 * Enabling the button plays "Start" and schedules "Idle" after startDelay seconds; playing another
 * clip first cancels that wait.
 */
#include "ui/objects/LobbyBtnAnimation.h"
#include "engine/motion/Animation.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(LobbyBtnAnimation) { FIELDS(ani, startDelay); }

void LobbyBtnAnimation::PlayAni(const char* name) {
    if (!ani) return;
    StopRoutine(idleAniPlayCoroutine);
    ani->Play(name);
}

void LobbyBtnAnimation::OnEnable() {
    PlayAni("Start");
    idleAniPlayCoroutine = StartRoutine(IdleLater());
}

engine::Routine LobbyBtnAnimation::IdleLater() {
    co_await Seconds{startDelay};
    // Cleared first, because PlayIdle() ends up in PlayAni(), which would otherwise stop the
    // routine that is running here.
    idleAniPlayCoroutine = {};
    PlayIdle();
}

}  // namespace pimlo
