#include "hazards/items/ItemActions.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/time/CTSTween.h"
#include "engine/motion/Sequence.h"
#include "modes/GameModeBase.h"
#include "modes/ScoreManager.h"
#include "modes/car/CarControl.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/StatusParam.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::Ease;
using engine::Tween;
using engine::Vec3;

void ItemActionBase::Start() {
    elapsedTime = 0;
    Execute();
}

void ItemActionBase::Reset() {
    Rollback(false);
    Start();
}

bool ItemActionBase::IsFinished() {
    elapsedTime += Game::DeltaTime();
    return duration <= elapsedTime;
}

// ---- score

void IAScore2X::Execute() { ctlGame.mgrScore->doubleScore = true; }

void IAScore2X::Rollback(bool) {
    ctlGame.mgrScore->doubleScore = false;
    G::DispatchEvent(EventCreator::EndScore2x());
}

// ---- magnet

void IAMagnet::Execute() {
    constexpr float reach = 5;  // times that of the pickups' own triggers
    ctlGame.mgrTrack->SetItemColliderScale(reach);
}

void IAMagnet::Rollback(bool) {
    ctlGame.mgrTrack->SetItemColliderScale(ctlCar.ctlParam->setting->ColliderScale());
    G::DispatchEvent(EventCreator::EndMagnet());
}

// ---- giant

constexpr float GIANT_SIZE = 1.5f;

/// A little too far first, then to its size.
static std::shared_ptr<engine::Sequence> CreateSwing(engine::SceneObject& car, float overshoot, float size) {
    auto swing = std::make_shared<engine::Sequence>();
    swing->Insert(0, Tween::Scale(car, Vec3(overshoot), 0.4f, Ease::sineOut));
    swing->Insert(0.4f, Tween::Scale(car, Vec3(size), 0.1f, Ease::sineIn));
    return swing;
}

IAGiant::IAGiant(TYPE_ITEM type, GameModeBase& ctlGame, CarControl& ctlCar)
    : ItemActionBase(type, ctlGame, ctlCar),
      seqGiant(CreateSwing(ctlCar.Owner(), 1.6f, GIANT_SIZE)),
      seqRollback(CreateSwing(ctlCar.Owner(), 0.85f, 1)) {}

void IAGiant::Play(const Swing& swing) {
    seq = swing;
    CTSTween::Add(swing, [this](engine::Sequence&) { seq = nullptr; });
}

void IAGiant::KillTween() {
    if (seq) CTSTween::Stop(*seq);
    seq = nullptr;
}

void IAGiant::Execute() {
    ctlCar.ctlParam->isGiantMode = true;
    KillTween();
    ctlCar.Owner().SetLocalScale(Vec3(1));
    Play(seqGiant);
    G::DispatchEvent(EventCreator::CarParamChangeEvent("giant", true));
}

void IAGiant::Rollback(bool immediately) {
    ctlCar.ctlParam->isGiantMode = false;
    KillTween();
    ctlCar.Owner().SetLocalScale(Vec3(immediately ? 1 : GIANT_SIZE));
    if (!immediately) Play(seqRollback);
    G::DispatchEvent(EventCreator::CarParamChangeEvent("giant", false));
    G::DispatchEvent(EventCreator::EndGiant());
    ctlCar.ctlParam->status->SetMomentaryShield(1);
}

}  // namespace pimlo
