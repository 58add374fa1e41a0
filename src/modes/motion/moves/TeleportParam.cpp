#include "modes/motion/moves/TeleportParam.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "core/time/CTSDeltaTimer.h"
#include "core/time/CTSTween.h"
#include "engine/motion/Sequence.h"
#include "hazards/bosses/BossControl.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/counting/ScoreManager.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/AlignParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/TurnParam.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::Ease;
using engine::SceneObject;
using engine::Sequence;
using engine::Tween;
using engine::Vec3;

TeleportParam::TeleportParam(ParamControl& ctlParam)
    : ctlParam(ctlParam), duration(ctlParam.setting->teleportDuration), flight(std::make_shared<Sequence>(12)) {}

void TeleportParam::Reset() {
    if (std::exchange(active, false)) CTSTween::Stop(*flight);
    flight->Clear();
    if (!attack.IsRunning()) return;
    ctlParam.ctlCar.StopRoutine(attack);
    ctlParam.ctlCar.ctlGame->mgrTrack->ResetSignActionState();  // the attack was cancelled, so its sign can be used again
}

/// Adds an arc to the flight: straight to `to` as seen from above, rising to the height `apex` on the way.
static void InsertArc(Sequence& flight, SceneObject& car, float at, Vec3 to, float apex, float seconds) {
    flight.Insert(at, Tween::X(car, to.x, seconds));
    flight.Insert(at, Tween::Z(car, to.z, seconds));
    flight.Insert(at, Tween::Y(car, apex, seconds / 2, Ease::sineOut));
    flight.Insert(at + seconds / 2, Tween::Y(car, to.y, seconds / 2, Ease::sineIn));
}

void TeleportParam::InitAction(SceneObject& car, Vec3 toPos, Vec3 toRot) {
    Begin(toRot);
    InsertArc(*flight, car, 0, toPos, std::max(toPos.y, car.Position().y) + 2, duration);
    flight->Insert(0, Tween::Rotation(car, {0, ctlParam.move->dirY, 0}, duration));  // otherwise the car would drive on sideways
    Fly();
}

/// Performs the hit when the car lands on the boss after `seconds`.
static engine::Routine DoAttack(engine::Ref<CarControl> car, engine::Ref<BossControl> target, int damage, float seconds) {
    co_await CTSWaitForSeconds(seconds);
    GameModeBase& game = *car->ctlGame;
    game.ShakeCamera(0.25f, true);
    if (game.mgrScore && target && !target->IsDead()) game.mgrScore->CountBossHits(damage);
    if (target) target->OnCrash(*car, damage);
    game.mgrTrack->ResetSignActionState();
    game.StartRoutine(BaseScene::DoAfterDelay(0.2f, [&game] { game.mgrTrack->ReplaceObs2Item(TYPE_ITEM::coin); }));
}

void TeleportParam::InitAction(SceneObject& car, SceneObject& to, BossControl& target, int damage) {
    constexpr float way = 0.95f, half = way / 2;  // seconds to the boss, and again from there to the exit
    Begin(to.Euler());
    const Vec3 top = target.Top();
    const float apex = std::max(car.Position().y, top.y) + 2;
    const Vec3 toTop = LookRotationY(car.Position(), car.Euler(), top), toExit = LookRotationY(top, toTop, to.Position());

    InsertArc(*flight, car, 0, top, apex, way);
    InsertArc(*flight, car, way, to.Position(), apex, way);
    flight->Insert(0, Tween::Rotation(car, toTop, half));
    flight->Insert(way, Tween::Rotation(car, toExit, half));
    flight->Insert(way + half, Tween::Rotation(car, to.Euler(), half));
    attack = ctlParam.ctlCar.StartRoutine(DoAttack(&ctlParam.ctlCar, &target, damage, way));
    Fly();
}

void TeleportParam::Begin(Vec3 toRot) {
    Reset();
    active = true;
    ctlParam.turn->Reset();  // the rest of a turn would lead back to the old heading
    ctlParam.move->SetDirIdx(ToDirIndex(toRot), ctlParam.ctlCar.Position(), ctlParam.ctlCar.bodyBounds);
}

void TeleportParam::Fly() {
    CTSTween::Add(flight, [this](Sequence&) { OnEndTween(); });
    flight->speed = Game::timeScale;  // a replay may be faster or slower than the race was
    ctlParam.ctlCar.bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Fly);
}

void TeleportParam::OnEndTween() {
    MoveParam& move = *ctlParam.move;
    ctlParam.ctlCar.bodyAnim->PlayBaseAnim();
    move.SetDirIdx(move.dirIdx, ctlParam.ctlCar.Position(), ctlParam.ctlCar.bodyBounds);
    ctlParam.align->Reset();  // an unfinished slide belongs to the lane that the car has left
    active = false;
    if (ctlParam.isActor) G::DispatchEvent(EventCreator::ActionTeleportEndEvent());
}

}  // namespace pimlo
