/*
 * Places a boss's pumpkin out of sight and later shows it while a clip plays, reporting the end
 * through a callback.
 */
#include "hazards/bosses/PumpkinInBoss.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

using engine::Frames;

DESCRIBE(PumpkinInBoss) { FIELDS(anim, model, pimloStone); }

void PumpkinInBoss::Init(engine::Vec3 stone) {
    // Shifts the whole object by what the stone lacks: stone at x 2, goal at x 5, move 3.
    Owner().Move(stone - pimloStone->Position());
    Hide();
}

void PumpkinInBoss::Show() { model->SetActive(true); }
void PumpkinInBoss::Hide() { model->SetActive(false); }

void PumpkinInBoss::PlayPimloStoneGetAct(std::function<void()> onEnd) {
    Show();
    StartRoutine(PlayAni("Get", std::move(onEnd)));
}

// Takes its arguments by value because the routine outlives the call that started it.
engine::Routine PumpkinInBoss::PlayAni(std::string clip, std::function<void()> onEnd) {
    anim->SetPauseFree(true);
    anim->Play(std::string_view(clip));
    do { co_await Frames{1}; } while (anim->IsPlaying(clip));
    onEnd();
}

}  // namespace pimlo
