// Obstacle: what happens when the car meets it, how it crashes, and how it moves.
#include <algorithm>
#include <cmath>
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/time/CTSDeltaTimer.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/text/Random.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleRoutes.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/FeverParam.h"
#include "modes/motion/states/ShieldParam.h"
#include "modes/motion/states/StatusParam.h"
#include "world/timing/CTSAnimation.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::Vec3;
using engine::world;

// ---- contact

void Obstacle::OnTriggerEnter(engine::Collider& other) {
    if (crash != Crash::none || !IdentityQuery::instance().IsCarActor(other)) return;
    CarActor& car = *IdentityQuery::instance().GetCarActor();
    if (car.CancelUpdate() || car.ctlParam->status->IsMomentaryShield()) return;
    if (car.ctlParam->setting->IsPossibleIgnoreObstacle(gid, tid)) {
        for (auto& behaviour : behaviours) {
            if (behaviour->active) behaviour->DoIgnore(*this, car);
        }
        return G::DispatchEvent(EventCreator::IgnoreObstacleEvent(car.Position(), gid, tid));
    }
    if (pressable && IsStomp(car)) return BePressed(car);
    if (!IsCrashedBy(car)) Act(car);
    ProcHit(car, 1);
}

void Obstacle::OnTriggerStay(engine::Collider& other) {
    if (!inside || !IdentityQuery::instance().IsCarActor(other) || inside->CancelUpdate()) return;
    for (auto& behaviour : behaviours) {
        if (behaviour->active && inside) behaviour->DoStay(*this, *inside);
    }
}

void Obstacle::OnTriggerExit(engine::Collider& other) {
    if (inside && IdentityQuery::instance().IsCarActor(other)) Leave(*inside);
}

void Obstacle::Leave(CarActor& car) {
    inside = nullptr;
    for (auto& behaviour : behaviours) {
        if (behaviour->active) behaviour->DoExit(*this, car);
    }
}

/// The car comes down on it, or has jumped just now.
bool Obstacle::IsStomp(const CarActor& car) const {
    const JumpParam& jump = *car.ctlParam->jump;
    return car.Position().y - 0.003f > Position().y + 0.0001f && (world.realTime - jump.pressTime < 0.2 || jump.downSpeed < 0);
}

void Obstacle::BePressed(CarActor& car) {
    if (car.IsGrounded()) car.ctlParam->jump->count = 0;
    if (compCollider) compCollider->SetEnabled(false);
    car.ctlLogger->AddNpc(car.Position(), false, true);
    G::DispatchEvent(EventCreator::PressObstacleEvent(Position(), gid, tid, SoundType{-1}));
    car.JumpPress();
    StartCrash(car, Crash::press);
}

/// By its power: the car is not hurt.
bool Obstacle::IsCrashedBy(CarActor& car) {
    const ParamControl& param = *car.ctlParam;
    const bool byFever = (isGiantTarget && param.isGiantMode) || (isFeverTarget && param.fever->active);
    const bool byRoll = !byFever && param.setting->IsCrashableObstacle(gid, tid);
    const bool byShield = !byFever && !byRoll && isShieldTarget && param.shield->Active();
    if (!byFever && !byRoll && !byShield) return false;
    car.ctlLogger->AddObstacle(car.Position(), false, tid);
    if (byFever) G::DispatchEvent(EventCreator::CrashObstacleEvent(Position(), gid, tid, true));
    if (byShield) car.DestroyShield();
    return true;
}

void Obstacle::Act(CarActor& car) {
    car.ctlLogger->AddObstacle(Position(), true, tid);
    bool damages = false, kills = false, stays = false;
    for (auto& behaviour : behaviours) {
        if (!behaviour->active) continue;
        damages |= behaviour->effectType == TYPE_OBSTACLE_EFFECT::damage;
        kills |= behaviour->effectType == TYPE_OBSTACLE_EFFECT::death;
        stays |= behaviour->triggerType == TYPE_TRIGGER::stay;
        behaviour->DoEnter(*this, car);
    }
    if ((damages || kills) && useCameraShake) car.ctlGame->ShakeCamera(0.3f, true);
    if (stays) inside = &car;
    G::DispatchEvent(EventCreator::HitObstacleEvent(Position(), gid, tid, damages, gfxHit));
}

void Obstacle::ProcHit(CarControl& car, int damage) {
    if (hitAnimation) hitAnimation->Play();
    if (isMoveable) pathRest = 1.5f;
    if (crashType != TYPE_OBSTACLE_CRASH::none && health > 0) {
        health = std::max(0, health - damage);
        if (health == 0) {
            StopRoutine("Rearm");
            if (compCollider) compCollider->SetEnabled(false);
            return StartCrash(car, Crash(int(crashType)));
        }
    }
    if (autoActiveTime > 0) StartRoutine(Rearm());
}

engine::Routine Obstacle::Rearm() {
    if (compCollider) compCollider->SetEnabled(false);
    co_await CTSWaitForSeconds(autoActiveTime);
    if (compCollider) compCollider->SetEnabled(true);
    if (idleAnimation) idleAnimation->Play();
}

// ---- crash

void Obstacle::StartCrash(const CarControl& car, Crash style) {
    if (inside) Leave(*inside);
    crash = style;
    crashTime = 0;
    Owner().SetParent(nullptr);
    if (crash == Crash::animation && crashAnimation) crashAnimation->Play();
    if (crash != Crash::flyAway) return;
    // Up, on, and to the side on which it was hit.
    const MoveParam& move = *car.ctlParam->move;
    const float share = move.SpeedPercent(), speed = std::clamp(move.speed * 2, 0.4f, 3.f) + 2.5f;
    const Vec3 away = Position() - car.Position(), across = move.useX ? Vec3(1, 0, 0) : Vec3(0, 0, 1);
    const float side = glm::dot(away, across) < 0 ? -1.f : 1.f;
    flyVelocity = glm::normalize(move.dir + across * side * 0.8f) * speed + Vec3(0, 3 * share + 2, 0);
    flySpin = Vec3(engine::Random::Range(120.f, 200.f), 0, engine::Random::Range(40.f, 100.f));
}

bool Obstacle::CanMove() const {
    const CarActor* car = IdentityQuery::instance().GetCarActor();
    return !Game::isPaused && car && car->ctlGame && car->ctlGame->IsReady() && car->isReady && !car->isFinish && !car->isDead;
}

void Obstacle::Update() {
    if (!CanMove()) return;
    if (crash != Crash::none) return UpdateCrash();
    if (isMoving) UpdatePath();
}

void Obstacle::UpdateCrash() {
    const float step = Game::DeltaTime();
    crashTime += step;
    switch (crash) {
        case Crash::flyAway:
            return Fly(step);
        case Crash::blink: {
            const int phase = int(crashTime / BLINK_SECONDS);
            if (phase >= 7) return DestroyAll();
            if (engine::SceneObject* model = Owner().Child("model")) model->SetActive(phase % 2 == 1);
            return;
        }
        case Crash::animation:
            if (destroyAfterCrash && (!crashAnimation || !crashAnimation->isPlaying())) DestroyAll();
            return;
        case Crash::press: {
            if (crashTime >= PRESS_SECONDS) return DestroyAll();
            const float flat = std::min(crashTime / 0.2f, 1.f);
            return Owner().SetLocalScale({1 + 0.25f * flat, 1 - 0.75f * flat, 1 + 0.25f * flat});
        }
        case Crash::none:
            return;
    }
}

void Obstacle::Fly(float step) {
    flyVelocity.y -= gravity * step;
    Owner().Move(flyVelocity * step);
    Owner().Turn(flySpin * (step * 4));
    if (flyVelocity.y > 0) return;
    if (engine::Physics::Ray(Position() + Vec3(0, 0.2f, 0), -engine::up3, 0.2f, Constants::LAYER_FLOOR)) return Land();
    const CarActor& car = *IdentityQuery::instance().GetCarActor();
    if (Position().y < car.ctlGame->mgrTrack->YMin()) DestroyAll();
}

void Obstacle::Land() {
    if (destroyAfterCrash) return DestroyAll();
    crash = Crash::none;
    health = 1;
    StartRoutine(Rearm());
}

// ---- movement along a way; other kinds stand

void Obstacle::LazyStartMoving() {
    const auto* way = Owner().Get<WaypointPath>();
    if (movingType != TYPE_OBSTACLE_MOVING::path || !way || way->points.size() < 2 || way->duration <= 0 || isMoving) return;
    path = way->points;
    if (way->isRelative) {
        for (Vec3& point : path) point += Position();
    }
    isMoving = true;
}

/// There and back, or from the beginning again.
void Obstacle::UpdatePath() {
    if (pathRest > 0) {
        pathRest -= Game::DeltaTime();
        return;
    }
    const auto& way = *Owner().Get<WaypointPath>();
    pathTime += Game::DeltaTime();
    const float runs = way.loopCount > 0 ? std::min(pathTime / way.duration, float(way.loopCount)) : pathTime / way.duration;
    const int run = int(runs);
    float share = runs - float(run);
    if (way.loopCount > 0 && run == way.loopCount) share = 1;
    if (way.loopType == TYPE_LOOP::Yoyo && run % 2 == 1 && share < 1) share = 1 - share;
    const float at = share * float(path.size() - 1);
    const auto from = std::min(std::size_t(at), path.size() - 2);
    Owner().SetPosition(glm::mix(path[from], path[from + 1], at - float(from)));
}

}  // namespace pimlo
