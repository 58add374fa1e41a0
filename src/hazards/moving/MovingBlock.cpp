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

/// Still under way, it would not hear the sign, and be gone when the car comes.
void MovingBlock::OnRevive() {
    if (autoStart) return;
    Stop();
    Owner().SetPosition(home);
}

// ---- the route

/// Goes on to the next step that takes time. A route that has none goes on in the next frame.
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

/// False for one that is over at once: it only waits, or takes no time.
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

/// False at the end of a route that is played once.
bool MovingBlock::NextStep() {
    if (inversed) {
        if (routeIdx > 0) return --routeIdx, true;
        inversed = false;
        return !playOnce;
    }
    if (++routeIdx < routes.size()) return true;
    if (yoyoInverse) {
        --routeIdx;  // the last step comes first on the way back
        return inversed = true;
    }
    routeIdx = routes.size() > 1 ? 1 : 0;  // the first step only leads into the round
    return !playOnce;
}

// ---- every frame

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

// ---- those who ride on it

void MovingBlock::SetPlatformTarget(engine::SceneObject& target, bool on) {
    auto* car = target.Get<CarControl>();
    const auto found = std::ranges::find(platformTargets, car, [](const auto& each) { return each.car.Get(); });
    if (on && found == platformTargets.end()) platformTargets.push_back({car, Owner().Position()});
    if (!on && found != platformTargets.end()) platformTargets.erase(found);
}

/// A driving car keeps its lane: it is carried along its own way only. One that stands comes along wherever the block goes.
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
