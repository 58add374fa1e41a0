#include "hazards/moving/MovingBlock.h"
#include <algorithm>
#include <utility>
#include "core/Game.h"
#include "engine/template/Describe.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(MovingBlock) { FIELDS(isPlatform, yoyoInverse, playOnce); }

void MovingBlock::Init(GameModeBase& game) {
    ctlGame = &game;
    home = Owner().Position();
}

void MovingBlock::LazyStart() {
    if (started || routes.empty()) return;
    started = true;
    routeIdx = 0;
    inversed = false;
    elapsedOffset = 0;
    BeginSteps(true);
}

void MovingBlock::Stop() {
    started = isMoving = inversed = false;
    routeIdx = 0;
    duration = 0;
    wait.reset();
}

/// Puts a block that a sign starts back to its start. Still moving, it would ignore the sign and be elsewhere when the car arrives.
void MovingBlock::OnRevive() {
    if (autoStart) return;
    Stop();
    Owner().SetPosition(home);
}

// ---- the route

/// Starts the next step that takes time; `waits` tells whether the delay of the current step has yet to pass. If no step takes time,
/// continues in the next frame instead of looping forever.
void MovingBlock::BeginSteps(bool waits) {
    for (std::size_t i = 0; i < 2 * routes.size(); ++i, waits = true) {
        const MovingBlockParam& step = routes[routeIdx];
        if (waits && step.delay > 0) {
            wait = step.delay;
            return;
        }
        if (BeginStep(step)) return;
        if (!(started = NextStep())) return;
    }
    wait = 0;
}

/// Returns false if the step is complete at once, because it has no movement or no duration.
bool MovingBlock::BeginStep(const MovingBlockParam& step) {
    if (step.pos == Vec3(0)) return false;
    fromPos = Owner().Position();
    toPos = fromPos + (inversed ? -step.pos : step.pos);
    for (auto& target : platformTargets) target.lastPos = fromPos;
    if (step.duration <= 0) {
        MoveTo(toPos);
        return false;
    }
    duration = step.duration;
    elapsed = std::clamp(std::exchange(elapsedOffset, 0), 0.f, std::max(duration - Game::DeltaTime(), 0.f));
    return isMoving = true;
}

/// Selects the next step. Returns false at the end of a route that is played once.
bool MovingBlock::NextStep() {
    if (inversed) {
        if (routeIdx > 0) return --routeIdx, true;
        inversed = false;
        return !playOnce;
    }
    if (++routeIdx < routes.size()) return true;
    if (yoyoInverse) {
        --routeIdx;  // the way back begins with the last step
        return inversed = true;
    }
    routeIdx = routes.size() > 1 ? 1 : 0;  // the first step only leads from the start position into the loop
    return !playOnce;
}

// ---- update

bool MovingBlock::CanMove() const { return ctlGame && ctlGame->IsReady() && ctlGame->IsActorReady() && !ctlGame->IsActorDead(); }

void MovingBlock::Update() {
    if (!started || Game::isPaused) return;
    if (wait && (*wait -= Game::DeltaTime()) <= 0) {
        elapsedOffset -= *std::exchange(wait, std::nullopt);
        BeginSteps(false);
    }
    if (!isMoving || !CanMove()) return;
    elapsed += Game::DeltaTime();
    if (elapsed < duration) return MoveTo(engine::Lerp(fromPos, toPos, elapsed / duration));
    isMoving = false;
    elapsedOffset = elapsed - duration;
    MoveTo(toPos);
    if ((started = NextStep())) BeginSteps(true);
}

// ---- cars on the block

void MovingBlock::SetPlatformTarget(engine::SceneObject& target, bool on) {
    auto* car = target.Get<CarControl>();
    const auto found = std::ranges::find(platformTargets, car, [](const auto& each) { return each.car.Get(); });
    if (on && found == platformTargets.end()) platformTargets.push_back({car, Owner().Position()});
    if (!on && found != platformTargets.end()) platformTargets.erase(found);
}

/// Moves the block and the cars on it. A driving car is carried only along its driving direction, so that it keeps its lane; a standing
/// one moves with the block in every direction.
void MovingBlock::MoveTo(Vec3 position) {
    Owner().SetPosition(position);
    if (!isPlatform) return;
    for (auto& [car, lastPos] : platformTargets) {
        Vec3 change = position - std::exchange(lastPos, position);
        if (!car) continue;
        const MoveParam& move = *car->ctlParam->move;
        if (move.active) (move.useX ? change.x : change.z) = 0;
        car->Owner().Move(change);
    }
}

}  // namespace pimlo
