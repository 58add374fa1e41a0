/*
 * Leads an obstacle from set-up through movement and crash to its removal. SetUp() builds the
 * parts once, and UsePool() brings a pooled obstacle back to its starting values for each further
 * use. LazyStart() sets a movable one going, and Update() drives movement and crash while the game
 * runs. DestroyAll() ends each use; whether it recycles or hides the object depends on `so`, which
 * the first UsePool() fills.
 */
#include "hazards/obstacles/Obstacle.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "core/time/CTSDeltaTimer.h"
#include "data/pools/ObjectPool.h"
#include "data/sound/SoundType.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "hazards/obstacles/ObstacleCrash.h"
#include "hazards/obstacles/ObstacleOptimization.h"
#include "hazards/obstacles/moving/ObstacleMovingParam.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "world/timing/CTSAnimation.h"
#include "world/track/TrackManager.h"

// Obstacle: creation, movement and removal. Contacts with it are in ObstacleContact.cpp.
namespace pimlo {

DESCRIBE(Obstacle) {
    FIELDS(tid, gid, behaviours, useCameraShake, isFeverTarget, isGiantTarget, isShieldTarget, isBulletTarget, pressable, isHelper, health,
           autoActiveTime, crashType, destroyAfterCrash, autoDestroyAfterSecond, gravity, flyAwayVelocityFactor, blinkCount, blinkDuration,
           pressScaleFactor, pressDuration, gfxHit, sfxEffectStart, sfxEffectHit, sfxEffectPress, hitAnimation, hitAnimationName,
           idleAnimation, idleAnimationName, crashAnimation, isMoveable, movingType, movingAutoStart, movingStartDelay,
           movingDestroyAfterHit, movingStartSpeed, movingAcc, movingMaxSpeed, movingMinSpeed, groundFriction, curvedForwardSpeed,
           curvedUpwardSpeed, curvedTimeScale, targetTurnSpeed, followType, followRecordTimeSpan, followAttackRadius,
           followDelayAfterAttack, followDelayAfterRevive);
}

// Constructor and destructor are defined here because the header only declares the types that its
// unique_ptr members own.
Obstacle::Obstacle() = default;
Obstacle::~Obstacle() = default;

// ---- creation

void Obstacle::SetUp() {
    // Awake() and InitMinion() both lead here, so only the first call may build anything.
    if (std::exchange(init, true)) return;
    static int OBS_COUNT = 0;
    uid = OBS_COUNT++;
    ctlGame = GameModeBase::OfScene();
    compCollider = Owner().Get<engine::Collider>();
    optimization = Owner().Get<ObstacleOptimization>();
    usualCrash = ObstacleCrash::Create(*this, crashType);
    crash = usualCrash.get();
    if (pressable) pressCrash = std::make_unique<CrashPress>(*this);
    if (isMoveable) {
        moving = ObstacleMovingParam::Create(*this, movingType);
        InitMoving();
    }
    for (const auto& behaviour : behaviours) behaviour->Init();
    const std::vector<SoundType> sounds{sfxEffectStart, sfxEffectHit, sfxEffectPress};
    G::DispatchEvent(EventCreator::InitObstacle(this, &sounds));
}

/// Disables the collider until the obstacle starts to move.
void Obstacle::InitMoving() {
    // Time left over from an earlier use must not enter the first step.
    sinceMove = 0;
    moving->Init();
    SetColliderEnabled(false);
    AddObsTarget();
}

void Obstacle::AddObsTarget() {
    if (ctlGame && ctlGame->mgrTrack) ctlGame->mgrTrack->AddObsTarget(*this);
}

void Obstacle::UsePool() {
    // The first call finds the obstacle fresh from SetUp(), so it only records the values that
    // change in play. It must come before any hit, or a reduced health would become the starting
    // value.
    if (!so) {
        so = {health, movingAutoStart};
        return AddObsTarget();
    }
    autoDestroyTime = 0;
    crashed = triggerEntered = false;
    health = so->health;
    movingAutoStart = so->movingAutoStart;
    // Comes before the switch back to usualCrash, because `crash` may point to pressCrash, and the
    // crash that ran last is the one to undo.
    if (crash) crash->Restore();
    crash = usualCrash.get();
    for (const auto& behaviour : behaviours) {
        if (behaviour->active) behaviour->Reset();
    }
    if (hitAnimation) hitAnimation->Stop();
    PlayIdle();
    // A moving obstacle gets its collider back only in LazyStartMoving(); a static one is solid at
    // once.
    moving ? InitMoving() : SetColliderEnabled(true);
}

// ---- state

engine::Vec3 Obstacle::Position() const { return Owner().Position(); }
int Obstacle::DirIdx() const { return ToDirIndex(Owner().Rotation()); }
bool Obstacle::IsColliderEnabled() const { return compCollider && compCollider->IsEnabled(); }

// Behaviours that are switched off do not count, so the answer can change during a game.
bool Obstacle::HasDamageBehaviour() const {
    using enum TYPE_OBSTACLE_EFFECT;
    return std::ranges::any_of(behaviours, [](const auto& behaviour) {
        return behaviour->active && (behaviour->effectType == damage || behaviour->effectType == death);
    });
}

static void Play(const engine::Ref<CTSAnimation>& animation, const std::string& name) {
    if (animation) name.empty() ? animation->Play() : animation->Play(name);
}

void Obstacle::PlayHit() { Play(hitAnimation, hitAnimationName); }
void Obstacle::PlayIdle() { Play(idleAnimation, idleAnimationName); }

// ---- moving

void Obstacle::LazyStart() {
    if (moving) LazyStartMoving();
}

engine::Routine Obstacle::StartMovingLater() {
    co_await CTSWaitForSeconds(movingStartDelay);
    moving->LazyStart();
}

void Obstacle::LazyStartMoving() {
    if (!moving) return;
    // Solid from here on, even while the start delay runs: with a delay of 2 seconds it can be hit
    // for 2 seconds before it moves.
    SetColliderEnabled(true);
    if (movingStartDelay > 0) {
        StartRoutine(StartMovingLater());
    } else {
        moving->LazyStart();
    }
}

void Obstacle::OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign) {
    if (moving) moving->OnSignTriggerEnter(signType, sign);
}

// ---- update

void Obstacle::Update() {
    if (!moving && !crashed && autoDestroyAfterSecond <= 0) return Rest();  // static obstacles need no updates until they are hit
    if ((moving || crashed) && IsGameRunning()) {
        // With movingDestroyAfterHit a hit ends the movement and only the crash goes on; otherwise
        // both run in the same frame.
        if (moving && !(crashed && movingDestroyAfterHit)) Move(Game::DeltaTime());
        if (crashed && crash) crash->Proc(Game::DeltaTime());
    }
    // Stands outside the check above, so the time also runs when the car has finished or is dead.
    // Only a pause stops it.
    if (autoDestroyAfterSecond > 0) CheckAutoDestroy();
}

/// Moves in fewer and longer steps while off screen, to save time.
void Obstacle::Move(float seconds) {
    sinceMove += seconds;
    const bool isUnseen = optimization && !optimization->IsVisible();
    // Skipped time is saved up, not lost: with frames of 0.016 seconds, the third one reaches
    // 0.048 and makes a single step of that length. Without an ObstacleOptimization the obstacle
    // counts as visible and moves in each frame.
    if (isUnseen && sinceMove < 0.04f) return;
    moving->Update(std::exchange(sinceMove, 0.f));
}

bool Obstacle::IsGameRunning() const {
    if (Game::isPaused || !ctlGame || !ctlGame->IsReady() || !ctlGame->IsActorReady()) return false;
    const CarActor* car = ctlGame->ctlCar.Get();
    // A game without a car keeps its obstacles running; a car that has finished or died stops
    // them.
    return !car || !(car->isFinish || car->isDead);
}

void Obstacle::CheckAutoDestroy() {
    if (Game::isPaused) return;
    autoDestroyTime += Game::DeltaTime();
    if (autoDestroyTime < autoDestroyAfterSecond) return;
    Owner().SetParent(nullptr);
    // Ends a crash that is still in progress, so that it is not continued on the removed obstacle.
    crashed = false;
    DestroyAll();
}

// ---- removal

void Obstacle::DestroyAll() {
    ++life;
    // The exchange makes sure that the parent counts this projectile down only once, even if the
    // removal is repeated.
    if (auto parent = std::exchange(projectileParent, nullptr)) parent->DecrSpawnCount();
    if (ctlGame && ctlGame->mgrTrack) ctlGame->mgrTrack->RemoveObsTarget(*this);
    // A pending rearm would otherwise make the obstacle solid again after its removal.
    StopRoutine(rearm);
    SetColliderEnabled(false);
    so ? ObjectPool::Recycle(Owner()) : Owner().SetActive(false);
}

}  // namespace pimlo
