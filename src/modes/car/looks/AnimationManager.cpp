/*
 * Runs a car's reactions in slots, one for each TYPE_CAR_TWEEN. Begin() clears the slot of that
 * kind, logs the entry for the ghost and sets hasTween; then a tween sequence or a waiting routine
 * occupies the slot. Both end through ClearTween(), which frees the slot and logs the exit. The
 * slots share hasTween and the model's pose, so these are reset only when no slot is running.
 */
#include "modes/car/looks/AnimationManager.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "core/time/CTSDeltaTimer.h"
#include "core/time/CTSTween.h"
#include "engine/motion/Sequence.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/car/CarControl.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

using engine::Ease;
using engine::Sequence;
using engine::Tween;

// ---- clips of the model

void AnimationManager::PlayAnimation(float duration, const std::string& animName, engine::Wrap wrapMode) {
    // With a duration of 0 this call takes no slot, so it doesn't block a later StopAnimation().
    if (duration > 0) CreateTween_Fake(duration, TYPE_CAR_TWEEN::animation);  // first, because it stops the previous clip
    if (ctlCar.modelAnim) ctlCar.modelAnim->Play(animName, wrapMode);
}

void AnimationManager::StopAnimation(const std::string& animName) {
    if (!IsRunning(TYPE_CAR_TWEEN::animation) && ctlCar.modelAnim) ctlCar.modelAnim->Stop(std::string_view(animName));
}

// ---- reactions

AnimationManager::Reaction& AnimationManager::Begin(TYPE_CAR_TWEEN type, float duration, float xz) {
    // Passes false because a new reaction follows at once: hasTween and the model's pose must not
    // be reset in between. Clearing before AddGhostLog() also puts the old reaction's exit ahead
    // of the new one's entry in the recording.
    ClearTween(type, false);
    AddGhostLog(type, duration, 0, xz);
    ctlCar.ctlParam->effect->hasTween = true;
    Reaction& reaction = tweens[std::size_t(type)];
    reaction.isRunning = true;
    return reaction;
}

void AnimationManager::Run(TYPE_CAR_TWEEN type, std::shared_ptr<Sequence> sequence) {
    // The slot shares ownership of the sequence so that ClearTween() can stop it early.
    tweens[std::size_t(type)].sequence = sequence;
    CTSTween::Add(std::move(sequence), [this, type](Sequence&) { ClearTween(type, true); });
}

// Takes its parameters by value, since a coroutine keeps copies of them in its frame and needs
// them after the wait.
static engine::Routine EndAfter(engine::Ref<CarControl> car, TYPE_CAR_TWEEN type, float duration) {
    co_await CTSWaitForSeconds(duration);
    car->mgrAnimation->ClearTween(type, true);
}

void AnimationManager::CreateTween_Fake(float duration, TYPE_CAR_TWEEN type) {
    // The right side of an assignment is evaluated first, so the new routine is started before
    // Begin() stops the old one. Its handle then goes into the freshly cleared slot.
    Begin(type, duration).wait = ctlCar.StartRoutine(EndAfter(&ctlCar, type, duration));
}

void AnimationManager::CreateTween_Slip(float duration, float xz) {
    engine::SceneObject& car = ctlCar.Owner();
    Begin(TYPE_CAR_TWEEN::spin, duration, xz);
    auto slide = std::make_shared<Sequence>();
    // Picks the axis across the lane: xz is a target on X if useX is set, else on Z.
    const auto across = ctlCar.ctlParam->move->useX ? &Tween::X : &Tween::Z;
    slide->Insert(0, across(car, xz, duration, Ease::sineOut));
    Run(TYPE_CAR_TWEEN::spin, std::move(slide));
}

void AnimationManager::CreateTween_Outside(float duration, engine::Vec3 toPos) {
    engine::SceneObject& car = ctlCar.Owner();
    Begin(TYPE_CAR_TWEEN::outside, duration);
    if (ctlCar.isActor) G::DispatchEvent(EventCreator::StartFlyingByObstacle());
    auto flight = std::make_shared<Sequence>();
    flight->Insert(0, Tween::X(car, toPos.x, duration));
    flight->Insert(0, Tween::Z(car, toPos.z, duration));
    // All three tweens start at 0 and run together. With sineOut the height changes fastest at
    // first and slows down towards toPos.y.
    flight->Insert(0, Tween::Y(car, toPos.y, duration, Ease::sineOut));
    Run(TYPE_CAR_TWEEN::outside, std::move(flight));
}

void AnimationManager::ClearTween(TYPE_CAR_TWEEN type, bool checkEmpty) {
    if (!IsRunning(type)) return;
    // Empties the slot before stopping anything, so a nested call for the same type returns at the
    // check above, and none_of() below no longer counts this reaction.
    const Reaction ended = std::exchange(tweens[std::size_t(type)], {});
    if (ended.sequence) CTSTween::Stop(*ended.sequence);
    ctlCar.StopRoutine(ended.wait);
    if (type == TYPE_CAR_TWEEN::animation && ctlCar.modelAnim) ctlCar.modelAnim->Stop();
    // If a spin ends while a throw is still running, hasTween stays set; the end of the throw
    // resets it.
    if (checkEmpty && std::ranges::none_of(tweens, &Reaction::isRunning)) {
        ctlCar.ctlParam->effect->hasTween = false;
        ctlCar.modelTransform->SetLocalRotation(engine::noRotation);
        ctlCar.modelTransform->SetLocalPosition(engine::zero3);
    }
    if (!ctlCar.CanRecordGhost()) return;
    GhostRecorder& record = *ctlCar.ghostRec;
    constexpr auto action = TYPE_GHOST_ACTION::hitObsEnvOnceExit;
    record.AddAction(action, ctlCar.Position(), engine::ToText(record.GetElapsedTime(action)));
}

void AnimationManager::ClearAll() {
    // If nothing is running, each call returns early, and neither hasTween nor the model's pose is
    // touched.
    for (std::size_t type = 0; type < tweens.size(); ++type) ClearTween(TYPE_CAR_TWEEN(type), true);
}

void AnimationManager::AddGhostLog(TYPE_CAR_TWEEN type, float duration, int amount, float xz) const {
    if (!ctlCar.CanRecordGhost()) return;
    // A slip of 0.5 seconds gives the fields speed, 2 (the number of spin), 0.5, 0 and xz.
    // Changing the order of the fields or of the enumerators changes what a recorded text means.
    ctlCar.ghostRec->AddAction(TYPE_GHOST_ACTION::hitObsEnvOnceEnter, ctlCar.Position(),
                               engine::Format("{0}|{1}|{2}|{3}|{4}", ctlCar.ctlParam->move->speed, int(type), duration, amount, xz));
}

}  // namespace pimlo
