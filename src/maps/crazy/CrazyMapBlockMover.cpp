/*
 * Sinks the blocks of a crazy map and raises them again, with staggered starts. Init() must run
 * before a move: it finds the block under each plate and under the chest, attaches the thing to
 * it, and gives the blocks to the CrazyMapBlock slots in that order, the chest last. Each slot
 * remembers an upper and a lower position, and `carried` limits the moves to the slots in use.
 */
#include "maps/crazy/CrazyMapBlockMover.h"
#include <algorithm>
#include <memory>
#include <utility>
#include "engine/base/Log.h"
#include "engine/motion/ValueTween.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Frames;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;

DESCRIBE(CrazyMapBlock) {}
DESCRIBE(CrazyMapBlockMover) { FIELDS(crazyMapBlock); }

// ---- one block

void CrazyMapBlock::Init(SceneObject& taken, float bottomY) {
    block = &taken;
    // The block must be at its upper place now, because this is where MoveUp() will bring it back
    // to.
    originPos = taken.Position();
    bottomPos = {originPos.x, bottomY, originPos.z};
    Owner().SetPosition(originPos);
    taken.SetParent(&Owner());
}

void CrazyMapBlock::Clear() {
    // Init() moved the block from the map to this object, so it has to be destroyed here, along
    // with the plate or chest on it.
    for (SceneObject& child : Owner().Children()) engine::world.Destroy(child);
}

void CrazyMapBlock::Move(Vec3 from, Vec3 to, float duration, engine::Ease easing, Action onEnd) {
    // Replaces the callback of a move that is still running, which is then not called. Let one
    // move end before the next if its end matters.
    onMoveEnd = std::move(onEnd);
    engine::ValueTween::Start(Owner(), "MoveDownCrazyMapBlock", from, to, duration, easing, {this, &CrazyMapBlock::OnUpdateTween},
                              {this, &CrazyMapBlock::OnCompleteTween});
}

void CrazyMapBlock::OnUpdateTween(Vec3 at) {
    if (block) block->SetPosition(at);
}

void CrazyMapBlock::OnCompleteTween() {
    if (const Action then = std::exchange(onMoveEnd, {})) then();
}

// ---- all of them

static SceneObject* FindMapBlock(Vec3 place, const std::vector<SceneObject*>& mapBlockList) {
    // The first block less than 1 unit away counts, height included: a plate 0.5 above a block's
    // position finds it, one 1.2 above does not.
    const auto found = std::ranges::find_if(mapBlockList, [&](SceneObject* block) { return glm::distance(block->Position(), place) < 1; });
    return found == mapBlockList.end() ? nullptr : *found;
}

void CrazyMapBlockMover::Init(const std::vector<SceneObject*>& holderList, SceneObject* rewardObj,
                              const std::vector<SceneObject*>& mapBlockList, float bottomY) {
    // Also sets `carried` to 0, so if a block is missing and Init() returns early, later moves
    // just call their `onEnd`.
    Clear();
    std::vector<SceneObject*> standing = holderList, blocks;
    if (rewardObj) standing.push_back(rewardObj);
    for (SceneObject* thing : standing) {
        SceneObject* block = FindMapBlock(thing->Position(), mapBlockList);
        if (!block) return engine::Log::Error("There is no map block about targetPos");
        if (!thing->IsBelow(*block)) thing->SetParent(block);
        blocks.push_back(block);
    }
    if (blocks.size() != crazyMapBlock.size()) engine::Log::Error("_targetBlockList.Count != crazyMapBlock.Count");
    // A mismatch is logged but not fatal: four blocks for five slots leave the last slot idle, and
    // surplus blocks stay in place.
    carried = std::min(blocks.size(), crazyMapBlock.size());
    for (std::size_t i = 0; i < carried; i++) crazyMapBlock[i]->Init(*blocks[i], bottomY);
}

void CrazyMapBlockMover::Clear() {
    for (const auto& block : crazyMapBlock) block->Clear();
    carried = 0;
}

/// Returns a callback for each of several moves. The last move to end calls `onEnd`.
CrazyMapBlockMover::Action CrazyMapBlockMover::CountTo(std::size_t moves, Action onEnd) const {
    // Every block gets its own copy of this callback, so the counter is shared between the copies.
    // `moves` must be at least 1, since 0 would wrap around; callers deal with an empty map
    // themselves.
    return [left = std::make_shared<std::size_t>(moves), onEnd = std::move(onEnd)] {
        if (--*left == 0) onEnd();
    };
}

void CrazyMapBlockMover::MoveDownAll(Action onEnd) {
    if (carried == 0) return onEnd();
    StartFreeRoutine(Sink(CountTo(carried, std::move(onEnd))));
}

engine::Routine CrazyMapBlockMover::Sink(Action onEach) {
    for (std::size_t i = 0; i < carried; i++) {
        crazyMapBlock[i]->MoveDown(onEach);
        // Starts the blocks one frame apart, so the fifth sets off four frames after the first.
        co_await Frames{1};
    }
}

void CrazyMapBlockMover::MoveUpAll(Action onEnd) {
    if (carried == 0) return onEnd();
    StartFreeRoutine(Rise(CountTo(carried, std::move(onEnd))));
}

engine::Routine CrazyMapBlockMover::Rise(Action onEach) {
    struct Step {
        std::size_t block;
        float duration, wait;
    };
    // The order in which the blocks come up; times in seconds.
    static constexpr Step plan[] = {{0, 0.2f, 0.1f}, {2, 0.3f, 0}, {1, 0.35f, 0.1f}, {4, 0.5f, 0.1f}, {3, 0.35f, 0.1f}};
    // Five blocks start at about 0, 0.1, 0.1, 0.2 and 0.3 seconds; slot 4 arrives last, at 0.7.
    // The plan names slots 0 to 4 once each, so with more in use the countdown of MoveUpAll()
    // would not reach 0.
    for (const Step& step : plan) {
        if (step.block < carried) crazyMapBlock[step.block]->MoveUp(step.duration, onEach);
        co_await Seconds{step.wait};
    }
}

void CrazyMapBlockMover::MoveDownAllDirectly() {
    // Neither starts nor stops a tween, so a move still running would carry the block on.
    for (std::size_t i = 0; i < carried; i++) crazyMapBlock[i]->MoveDownDirectly();
}

}  // namespace pimlo
