// Obstacle: contacts with cars and bullets.
#include <algorithm>
#include <array>
#include "core/G.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "core/time/CTSDeltaTimer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "hazards/bosses/Bullets.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleCrash.h"
#include "hazards/obstacles/moving/ObstacleMovingParam.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "modes/counting/MissionManager.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ShieldParam.h"
#include "modes/motion/states/StatusParam.h"

namespace pimlo {

using engine::Collider;

/// The first case that applies decides, so the order matters.
void Obstacle::OnTriggerEnter(Collider& other) {
    const IdentityQuery& identity = IdentityQuery::instance();
    // Bullets are looked up first, because the car test below drops everything else that touches
    // the obstacle.
    if (BulletControlBase* bullet = identity.GetBullet(other)) return OnHitBullet(*bullet);
    if (!identity.IsCarActor(other)) return;
    CarActor& car = *identity.GetCarActor();
    if (car.CancelUpdate()) return;
    // Repelling returns before anything is counted, so the obstacle keeps its health and its
    // behaviours don't run. Helpers skip this case and the next.
    if (!isHelper && car.ctlParam->status->IsMomentaryShield()) {
        if (moving) moving->OnRepelled();
        return;
    }
    if (!isHelper && car.ctlParam->setting->IsPossibleIgnoreObstacle(gid, tid)) return IgnoreCar(car);
    // Landing has to be tested before CheckCrashable(), which could otherwise spend the car's
    // shield on an obstacle that the car may simply press.
    if (pressable && IsBelow(car)) return ProcHitPress(car);
    SetObjectId();
    // Behaviours act on the car only if it doesn't beat the obstacle. ProcHit() follows either
    // way, so the obstacle takes its hit in both cases.
    if (!CheckCrashable(car)) {
        EnterCar(car);
    } else if (moving) {
        moving->OnRepelled();
    }
    ProcHit(car, 1);
}

void Obstacle::OnTriggerStay(Collider& other) {
    // EnterCar() sets the flag if an active behaviour has the trigger type stay. Without one,
    // staying inside has no effect.
    if (!triggerEntered || !IdentityQuery::instance().IsCarActor(other)) return;
    CarActor& car = *IdentityQuery::instance().GetCarActor();
    if (car.CancelUpdate()) return;
    for (const auto& behaviour : behaviours) {
        if (behaviour->active) behaviour->DoStay(*this, car, *car.ctlParam);
    }
}

void Obstacle::OnTriggerExit(Collider& other) {
    if (IdentityQuery::instance().IsCarActor(other)) LeaveCar();
}

/// Ends the effects on the car inside. Also called when the collider is disabled: no exit event follows then, and a push would never end.
void Obstacle::LeaveCar() {
    if (!triggerEntered) return;
    // Cleared before the behaviours run, so an exit event that follows a disabled collider finds
    // nothing left to end.
    triggerEntered = false;
    CarActor* car = IdentityQuery::instance().GetCarActor();
    if (!car) return;
    for (const auto& behaviour : behaviours) {
        if (behaviour->active) behaviour->DoExit(*this, *car, *car->ctlParam);
    }
}

void Obstacle::SetColliderEnabled(bool on) {
    // Runs even without a collider, so the effects on the car end in that case too.
    if (!on) LeaveCar();
    if (compCollider) compCollider->SetEnabled(on);
}

// ---- contacts that the car wins

/// Reports the contact to missions that count obstacles.
void Obstacle::SetObjectId() {
    if (!ctlGame || !ctlGame->mgrMission) return;
    ctlGame->mgrMission->TrackObject(tid);
    ctlGame->mgrMission->TrackObject(gid);
}

void Obstacle::OnHitBullet(BulletControlBase& bullet) {
    // An obstacle that is no target leaves the bullet alone, and the bullet isn't used up here.
    if (!isBulletTarget) return;
    SetObjectId();
    G::DispatchEvent(EventCreator::ExplosionObstacleEvent(Position(), gid, tid));
    bullet.DestroyAll();
    // A bullet hit skips EnterCar(), so the car suffers nothing. The car is passed because a crash
    // may need its position and speed. Without a car the bullet is still used up, but the obstacle
    // loses no health.
    if (ctlGame && ctlGame->ctlCar) ProcHit(*ctlGame->ctlCar, 1);
}

// Leaves out ProcHit(), so an ignored obstacle keeps its health and its collider.
void Obstacle::IgnoreCar(CarActor& car) {
    SetObjectId();
    for (const auto& behaviour : behaviours) {
        if (behaviour->active) behaviour->DoIgnore(*this, car, *car.ctlParam);
    }
    G::DispatchEvent(EventCreator::IgnoreObstacleEvent(car.Position(), gid, tid));
}

/// Returns whether the car lands on the obstacle: it is above, and either falls or has just jumped.
bool Obstacle::IsBelow(const CarActor& car) const {
    const JumpParam& jump = *car.ctlParam->jump;
    // The small margins keep a car at the same height from counting as above. With the obstacle at
    // height 1, the car must be higher than about 1.0031.
    const bool isAbove = double(car.Position().y) - 0.003 > Position().y + 0.0001f;
    // The 0.2 seconds after a key press let a car that is still rising press the obstacle too.
    return isAbove && (engine::world.realTime - jump.pressTime < 0.2 || jump.downSpeed < 0);
}

void Obstacle::ProcHitPress(CarActor& car) {
    // Must come before JumpPress(), so that a grounded car starts this jump with a count of zero.
    if (car.IsGrounded()) car.ctlParam->jump->count = 0;
    SetObjectId();
    // Ends effects on the car and keeps the obstacle from being touched again while it is
    // flattened.
    SetColliderEnabled(false);
    car.ctlLogger->AddNpc(car.Position(), false, true);
    G::DispatchEvent(EventCreator::PressObstacleEvent(Position(), gid, tid, sfxEffectPress));
    car.JumpPress();
    if (moving) moving->OnHit();
    // Bypasses ProcHit(), so one landing is enough whatever health is left, and whatever crashType
    // says.
    InitCrash(car, pressCrash.get());
}

/// Returns whether the car beats the obstacle: by fever or giant size, by chance, or at the cost of its shield.
bool Obstacle::CheckCrashable(CarActor& car) {
    const ParamControl& param = *car.ctlParam;
    // The three reasons exclude one another, from the cheapest to the dearest. Chance is asked
    // only if strength fails, and the shield is considered last, so it isn't spent when the car
    // wins anyway.
    const bool isStrong = (isGiantTarget && param.isGiantMode) || (isFeverTarget && param.fever->active);
    const bool isLucky = !isStrong && param.setting->IsCrashableObstacle(gid, tid);
    const bool hasShield = !isStrong && !isLucky && isShieldTarget && param.shield->Active();
    if (!isStrong && !isLucky && !hasShield) return false;
    // The false marks an obstacle that the car has beaten; EnterCar() passes true for one that hit
    // the car.
    car.ctlLogger->AddObstacle(car.Position(), false, tid);
    if (isStrong) G::DispatchEvent(EventCreator::CrashObstacleEvent(Position(), gid, tid, true));
    if (hasShield) car.DestroyShield();
    return true;
}

// ---- an ordinary hit

static void RecordHit(const CarActor& car, bool isDeath) {
    const ParamControl& param = *car.ctlParam;
    car.ghostRec->AddAction(TYPE_GHOST_ACTION::paramSpeedEnergy, car.Position(),
                            engine::Format("{0}|{1}", param.move->speed, param.energy->remains));
    if (isDeath) car.ghostRec->AddAction(TYPE_GHOST_ACTION::hitObsDeath, car.Position());
}

void Obstacle::EnterCar(CarActor& car) {
    using enum TYPE_OBSTACLE_EFFECT;
    car.ctlLogger->AddObstacle(Position(), true, tid);
    // The size must match the number of names in the enum. A sixth effect would be written past
    // the end.
    std::array<bool, 5> effects{};  // indexed by TYPE_OBSTACLE_EFFECT
    for (const auto& behaviour : behaviours) {
        if (!behaviour->active) continue;
        effects[std::size_t(behaviour->effectType)] = true;
        // One behaviour of type stay is enough: DoStay() and DoExit() then run for all active
        // behaviours of the obstacle, those of type once included.
        triggerEntered |= behaviour->triggerType == TYPE_TRIGGER::stay;
        behaviour->DoEnter(*this, car, *car.ctlParam);
    }
    const bool hasDamage = effects[std::size_t(damage)], isDeath = effects[std::size_t(death)];
    if ((hasDamage || isDeath) && useCameraShake && ctlGame) ctlGame->ShakeCamera(0.3f, true);
    // Recorded after the loop, so that the behaviours have already acted when speed and energy are
    // read. A mere loss of speed is recorded too, but doesn't shake the camera.
    if ((hasDamage || isDeath || effects[std::size_t(speed)]) && car.CanRecordGhost()) RecordHit(car, isDeath);
    G::DispatchEvent(EventCreator::HitObstacleEvent(Position(), gid, tid, hasDamage, gfxHit));
}

// ---- effects of a hit on the obstacle

void Obstacle::ProcHit(CarControl& car, int damage) {
    if (autoActiveTime > 0) rearm = StartRoutine(RearmLater());
    PlayHit();
    // The test for health keeps a broken obstacle from starting its crash twice. With health 2 and
    // damage 1, the first hit leaves 1 and the second leaves 0, which starts the crash.
    if (crashType != TYPE_OBSTACLE_CRASH::none && health > 0) {
        health = std::max(0, health - damage);
        if (health == 0) {
            // Otherwise the timer started above would switch the collider on again in the middle
            // of the crash.
            StopRoutine(rearm);
            SetColliderEnabled(false);
            InitCrash(car, usualCrash.get());
        }
    }
    if (!moving) return;
    // A moving obstacle counts as crashed after any hit, even with health left or without a crash
    // type.
    crashed = true;
    moving->OnHit();
    if (movingDestroyAfterHit) DestroyAll();
}

void Obstacle::InitCrash(CarControl& car, ObstacleCrash* by) {
    crashed = true;
    Wake();
    crash = by;
    // A null crash is allowed: the obstacle is then marked as crashed, but nothing is prepared.
    if (!crash || !ctlGame) return;
    // Detached before Prepare(), since CrashPress stores the local scale there, which is relative
    // to the parent. A moving parent no longer carries the obstacle along either.
    Owner().SetParent(nullptr);
    crash->Prepare(car);
}

engine::Routine Obstacle::RearmLater() {
    // Switching off through this method also ends the effects on a car that is still inside.
    SetColliderEnabled(false);
    co_await CTSWaitForSeconds(autoActiveTime);
    SetColliderEnabled(true);
    PlayIdle();
}

// Called by CrashFlyAway after landing, if the obstacle isn't to be destroyed. Health becomes 1
// whatever it was at first, so the next hit of damage 1 breaks it again. The collider stays off
// until autoActiveTime has passed.
void Obstacle::Rearm() {
    Owner().SetRotation(engine::FromEuler({0, Owner().Euler().y, 0}));  // upright again after tumbling
    crashed = false;
    health = 1;
    rearm = StartRoutine(RearmLater());
}

}  // namespace pimlo
