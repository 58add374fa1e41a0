/*
 * Collects the particle systems below `target` once in Awake(), then polls them frame by frame
 * after Check() and calls the callback when none is playing. Systems added below `target` later
 * are not watched.
 */
#include "world/timing/ParticleEndChecker.h"
#include <algorithm>
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Frames;

DESCRIBE(ParticleEndChecker) { FIELDS(target); }

void ParticleEndChecker::Awake() {
    if (!target) return;
    for (engine::ParticleSystem* system : target->GetAllBelow<engine::ParticleSystem>()) particleList.push_back(system);
}

void ParticleEndChecker::Check(std::function<void()> call) {
    onEnd = std::move(call);
    StartRoutine(Watch());
}

engine::Routine ParticleEndChecker::Watch() {
    while (IsAnyPlaying()) co_await Frames{1};
    // onEnd is emptied before the call, so the callback may itself call Check() with a new one.
    if (std::function<void()> call = std::exchange(onEnd, nullptr)) call();
}

bool ParticleEndChecker::IsAnyPlaying() const {
    return std::ranges::any_of(particleList, [](const auto& system) { return system && system->IsPlaying(); });
}

}  // namespace pimlo
