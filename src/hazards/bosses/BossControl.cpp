/*
 * Runs a boss as a state machine driven by Update() and by the ends of animation clips.
 * ChangeState() starts the clip and the delay of a state; when the delay is over, Update() moves
 * from `ready` to `attack`, throws, and goes back. Health lives in the Obstacle and is compared
 * each frame with the value last shown, which reveals hits that did not pass through OnCrash().
 * Projectiles may come from a pool, so delayed work on them compares Obstacle::Life() to notice
 * that an object now serves another throw. LazyStart() has to be called before he attacks.
 */
#include "hazards/bosses/BossControl.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/extensions/TransformExtensions.h"
#include "core/time/CTSDeltaTimer.h"
#include "core/time/CTSTween.h"
#include "data/looks/MaterialColorManager.h"
#include "data/pools/ObjectPool.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/Sequence.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "hazards/obstacles/ObstacleRoutes.h"
#include "modes/GameModeBase.h"
#include "modes/counting/ScoreManager.h"
#include "ui/colours/ModelColourChangers.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

using engine::Ease;
using engine::Frames;
using engine::Quat;
using engine::Random;
using engine::SceneObject;
using engine::Sequence;
using engine::Tween;
using engine::Vec3;

DESCRIBE_RECORD(BossMood) { FIELDS(health, shown, gone); }

DESCRIBE(BossControl) {
    FIELDS(anim, attackDelayMin, attackDelayMax, spawnDelayMax, attackCount, moods, attackEffect, attackType, throwSpeed, dropDelay,
           projectile, projectileLimit, pivot, sfxCrash, sfxDead, posForFinalClearAct);
}

void BossControl::Awake() {
    obstacle = Owner().GetBelow<Obstacle>(true);
    // At least 1, so that Hp() cannot divide by zero.
    healthTotal = float(std::max(Health(), 1));
    brightnessChanger = &Owner().Add<BrightnessChanger>();
    brightnessChanger->Init(Owner());
    whiteColorChanger = &Owner().Add<WhiteColorChanger>();
    // Also sets `shownHealth`, so that the first Update() does not take the full health for a
    // change.
    ShowMood();
}

void BossControl::InitPool(engine::Template& to) {
    projectile = &to;
    usePool = true;
}

void BossControl::LazyStart() {
    // Without spawn targets, Throw() works with attack type `pivot` alone.
    if (const auto* places = Owner().Get<ObstacleSpawnTargets>()) targets = places->targets;
    ChangeState(BossActionState::ready);
}

// ---- state and appearance

float BossControl::Hp() const { return std::clamp(float(Health()) / healthTotal, 0.f, 1.f); }

Vec3 BossControl::Top() const {
    const auto* ball = Owner().Get<engine::SphereCollider>();
    // The highest point of the sphere, or the boss's own position if he has no sphere.
    return Owner().Position() + (ball ? ball->Centre() + engine::up3 * ball->Radius() : Vec3(0));
}

/// The model faces -z, as all characters do.
void BossControl::RotateTo(Vec3 position) {
    // Points from the target to the boss, because the model looks along -z. For a target at (0, 0,
    // -5) and a boss at the origin, the angle is 0 and he already faces it.
    const Vec3 way = Owner().Position() - position;
    const Vec3 angles = Owner().Euler();
    Owner().SetEuler({angles.x, glm::degrees(std::atan2(way.x, way.z)), angles.z});
}

Vec3 BossControl::GetPosForFinalClearAct() const { return posForFinalClearAct ? posForFinalClearAct->Position() : Owner().Position(); }

void BossControl::SetBrightness(float from, float to, float seconds, Ease ease, std::function<void()> onEnd) {
    brightnessChanger->Apply(from, to, seconds, ease, false, std::move(onEnd));
}

void BossControl::Hide() { Owner().SetActive(false); }
void BossControl::SetWhite() { whiteColorChanger->PlayDirectly(); }

void BossControl::ShowMood() {
    shownHealth = Health();
    for (const BossMood& mood : moods) {
        // All moods whose limit is reached apply in list order, so later ones win. With limits 5
        // and 2, health 3 applies the first, and health 2 applies both. The list should therefore
        // go from high to low health.
        if (Health() > mood.health) continue;
        for (const auto& part : mood.shown) part->SetActive(true);
        for (const auto& part : mood.gone) part->SetActive(false);
    }
}

// ---- actions

void BossControl::Play(const char* clip, std::function<void()> onEnd) {
    // Without an animation, `onEnd` is dropped and never runs.
    if (!anim) return;
    // Removed before Stop(), so that stopping the old clip cannot run its callback and change the
    // state.
    anim->SetEndCallback(nullptr);
    anim->Stop(true);
    anim->SetEndCallback(std::move(onEnd));
    anim->Play(std::string_view(clip));
}

void BossControl::ChangeState(BossActionState to) {
    // Keeps late clip ends from bringing a fallen boss back into action.
    if (hasFallen) return;
    state = to;
    const auto then = [this](BossActionState next) { return [this, next] { ChangeState(next); }; };
    switch (to) {
        case BossActionState::enter:
            if (anim) anim->SetPauseFree(true);  // the intro runs before the game has begun
            return Play("Intro", [this] {
                isEntered = true;
                ChangeState(BossActionState::idle);
            });
        // Update() ignores this state, so he waits here until LazyStart().
        case BossActionState::idle:
            if (anim) anim->SetPauseFree(false);
            return Play("Ready");
        case BossActionState::ready:
            delay = Random::Range(attackDelayMin, attackDelayMax);
            return Play("Idle");
        case BossActionState::attack:
            delay = spawnDelayMax;
            // Throw() takes the targets in list order, so shuffling varies where each attack
            // lands.
            Random::Shuffle(targets);
            // Update() usually leaves this state first, and Play("Idle") then removes this
            // callback. The clip must last longer than `spawnDelayMax`, or its end leads to
            // `ready` before the shot.
            return Play("Action", then(BossActionState::ready));
        // A hit during an attack cancels the shot, as Update() does not count down here.
        // Afterwards `ready` draws a new delay.
        case BossActionState::crash:
            return Play("Crash", then(BossActionState::ready));
    }
}

void BossControl::Update() {
    // Stands before the returns below, so that flights are also cleaned up after he has fallen.
    EndFlights();
    // Comes before the check for death, so that the missile which kills him still scores.
    if (Health() < shownHealth) CountMissiles(shownHealth - Health());
    if (IsDead()) return Fall();
    if (state != BossActionState::ready && state != BossActionState::attack) return;
    delay -= CTSDeltaTimer::Now();
    if (delay > 0) return;
    if (state == BossActionState::attack) {
        Throw();
        return ChangeState(BossActionState::ready);
    }
    // The limit is checked per attack, not per projectile: with 19 alive, a limit of 20 and 3 per
    // attack, there can be 22. At the limit he waits for another random delay.
    ChangeState(spawnCount < projectileLimit ? BossActionState::attack : BossActionState::ready);
}

// ---- projectiles

void BossControl::Throw() {
    // Projectile and pivot are required for all attack types, the targets for those that aim at
    // one.
    if (!projectile || !pivot || (targets.empty() && attackType != TypeBossAttack::pivot)) return;
    if (attackEffect) ShowAnew(*attackEffect);
    // An `attackCount` of -3 gives 1 to 3 projectiles, and 0 gives one.
    const int count = attackCount > 0 ? attackCount : Random::Between(1, std::max(-attackCount, 1));
    for (int i = 0; i < count; ++i) {
        if (attackType == TypeBossAttack::pivot) {
            CreateObstacle(pivot->Position(), pivot->Rotation()).LazyStart();
            continue;
        }
        // Starts again when there are more projectiles than targets: 5 on 3 targets use 0, 1, 2,
        // 0, 1.
        const SceneObject* target = targets[std::size_t(i) % targets.size()].Get();
        if (!target) continue;
        if (attackType == TypeBossAttack::pivotToTarget) {
            ThrowAt(*target);
        } else {
            Drop(*target);
        }
    }
}

// Makes, places and registers a projectile but does not start it. The caller has to call
// LazyStart(), which ThrowAt() leaves to Land().
Obstacle& BossControl::CreateObstacle(Vec3 position, Quat rotation) {
    IncrSpawnCount();
    SceneObject& thing = usePool ? ObjectPool::Spawn(*projectile) : projectile->Instantiate();
    thing.SetParent(Owner().Parent());
    thing.Place(position, rotation);
    // The template must carry an Obstacle on its root object, as this is not checked.
    auto& minion = *thing.Get<Obstacle>();
    if (usePool) minion.UsePool();
    minion.SetProjectileParent(this);
    minion.InitMinion();
    return minion;
}

void BossControl::Drop(const SceneObject& target) {
    // A small random offset, so that several drops on one target rarely coincide.
    const Vec3 aside(Random::Range(-0.3f, 0.3f), 0, Random::Range(-0.3f, 0.3f));
    Obstacle& minion = CreateObstacle(target.Position() + aside, target.Rotation());
    minion.LazyStart();
    if (dropDelay > 0) StartRoutine(Strike(&minion, minion.Life()));
}

/// Keeps what was dropped visible but harmless for `dropDelay` seconds.
engine::Routine BossControl::Strike(engine::Ref<Obstacle> minion, int life) {
    minion->GetCollider()->SetEnabled(false);
    minion->warns = true;
    co_await CTSWaitForSeconds(dropDelay);
    // The obstacle may have been removed or reused during the wait. A new life must not have its
    // collider switched on from here.
    if (!minion || minion->Life() != life) co_return;
    minion->GetCollider()->SetEnabled(true);
    minion->warns = false;
}

static Vec3 AnyRotation() { return {Random::Range(0.f, 360.f), Random::Range(0.f, 360.f), Random::Range(0.f, 360.f)}; }

/// Throws an obstacle in a high arc. It is grey and harmless until it has landed.
void BossControl::ThrowAt(const SceneObject& target) {
    const Vec3 from = pivot->Position(), aside(Random::Range(-0.3f, 0.3f), 0, Random::Range(-0.3f, 0.3f)), to = target.Position() + aside;
    Obstacle& minion = CreateObstacle(from, pivot->Rotation());
    minion.warns = false;
    SceneObject& thing = minion.Owner();
    MaterialColorManager::instance().ChangeIntoGrey(thing);

    // At 2.7 blocks per second, 8.1 blocks take 3 seconds. The arc itself is longer, so the
    // obstacle moves faster than that.
    const float seconds = glm::distance(from, to) / throwSpeed, half = seconds / 2, quarter = seconds / 4;
    auto flight = std::make_shared<Sequence>(8);
    flight->Insert(0, Tween::X(thing, to.x, seconds));
    flight->Insert(0, Tween::Z(thing, to.z, seconds));
    // The peak is 2 blocks above the higher end: from height 3 to height 0 it is at 5. Slowing on
    // the way up and speeding up on the way down looks like gravity.
    flight->Insert(0, Tween::Y(thing, std::max(from.y, to.y) + 2, half, Ease::sineOut));
    flight->Insert(half, Tween::Y(thing, to.y, half, Ease::sineIn));
    // Tumbles through three random rotations and uses the last quarter to reach the rotation of
    // the target.
    for (int i = 0; i < 4; ++i) flight->Insert(quarter * float(i), Tween::Rotation(thing, i < 3 ? AnyRotation() : target.Euler(), quarter));
    flights.push_back({&minion, minion.Life(), flight});
    // Boss and obstacle may both disappear during the flight, so they are held as Refs and
    // checked. An obstacle with another life is not landed.
    CTSTween::Add(flight, [self = engine::Ref(this), minion = engine::Ref(&minion), life = minion.Life()](Sequence&) {
        if (self && minion && minion->Life() == life) self->StartRoutine(self->Land(minion, life));
    });
}

/// Stops the flights of obstacles that were removed in the air. Otherwise a flight would move its obstacle when the pool reuses it.
void BossControl::EndFlights() {
    std::erase_if(flights, [](const Flight& flight) {
        // While the obstacle is in the same life, the entry goes once the sequence has stopped and
        // no one else holds it; a use count of 1 is the entry itself.
        if (flight.minion && flight.minion->Life() == flight.life) return !flight.way->IsPlaying() && flight.way.use_count() == 1;
        CTSTween::Stop(*flight.way);
        return true;
    });
}

/// Lets a landed obstacle lie still for a second and blink for another, before it becomes active. Ends early if it is removed.
engine::Routine BossControl::Land(engine::Ref<Obstacle> minion, int life) {
    constexpr float blinkDelay = 1, activeDelay = 2, blink = 0.02f;  // seconds; the delays count from the landing
    minion->warns = true;
    SceneObject* model = minion->Owner().Child("model");
    auto* moves = minion->Owner().GetBelow<engine::Animation>(true);
    if (moves) moves->SetEnabled(false);
    float change = blinkDelay;  // when the model next disappears or returns
    for (float time = 0; time < activeDelay && minion->Life() == life; time += CTSDeltaTimer::Now()) {
        // Toggles at most once per frame. At 60 frames per second, 0.02 seconds means every second
        // frame.
        if (model && time >= change) {
            model->SetActive(!model->IsActive());
            change = time + blink;
        }
        co_await Frames{1};
        // The obstacle can be destroyed while the routine sleeps, and the loop condition would use
        // it next.
        if (!minion) co_return;
    }
    // Restored before the life is checked, since a pooled object would otherwise stay invisible
    // and unanimated in its next life.
    if (model) model->SetActive(true);
    if (moves) moves->SetEnabled(true);
    // From here on the work belongs to the landed life: normal colours, then the start that makes
    // it active.
    if (minion->Life() != life) co_return;
    MaterialColorManager::instance().RevertMaterial(minion->Owner());
    minion->LazyStart();
}

// ---- hits

void BossControl::OnCrash(CarControl& car, int damage) {
    if (!obstacle || hasFallen) return;
    obstacle->ProcHit(car, damage);
    G::DispatchEvent(EventCreator::ExplosionObstacleEvent(obstacle->Position() + 2.f * engine::up3, obstacle->gid, obstacle->tid));
    // Brings `shownHealth` up to date, so that Update() does not count this damage again as
    // missile hits.
    ShowMood();
    // A deadly hit skips the `crash` state, whose clip would lead back to `ready`.
    if (IsDead()) return Fall();
    ChangeState(BossActionState::crash);
    if (sfxCrash) sfxCrash->Play();
}

/// Counts hits by missiles, which reduce the health without a call of OnCrash(). They score as much as hits by the car: a good player, who
/// needs fewer rounds, would get fewer stars otherwise.
void BossControl::CountMissiles(int hits) {
    // If the last shown health was 5 and it is now 3, `hits` is 2. ShowMood() then stores the 3,
    // so they count once.
    if (obstacle->ctlGame && obstacle->ctlGame->mgrScore) obstacle->ctlGame->mgrScore->CountBossHits(hits);
    ShowMood();
}

/// Called when the health is used up, by the car or by a missile. Acts only once.
void BossControl::Fall() {
    if (std::exchange(hasFallen, true)) return;
    // Set directly, because ChangeState() refuses changes once `hasFallen` is true.
    state = BossActionState::crash;
    ShowMood();
    if (anim) anim->SetAutoResetState(false);  // keeps the last pose of the fall
    // Played without a callback, so that nothing follows the clip, even when "Crash" stands in for
    // a missing "Fall".
    Play(anim && Owner().GetBelow<engine::Animation>()->Find("Fall") ? "Fall" : "Crash");
    if (const auto& sound = sfxDead ? sfxDead : sfxCrash) sound->Play();
    // Starts the closing sequence of BossClearActor, so it is sent after the final look and clip
    // are set.
    G::DispatchEvent(EventCreator::CrashFinishAttackToBoss());
}

}  // namespace pimlo
