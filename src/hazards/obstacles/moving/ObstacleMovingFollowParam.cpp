/*
 * Replays the target's recorded positions and headings, so that the obstacle takes the same route
 * some time later. With a target, Move() records first, then measures the distance, may start a
 * mood and finally acts by state: following uses up trail points from the front, while attack and
 * wait run a timer that leads back to following. Event handlers change the same fields between
 * moves: a checkpoint saves trail and position, a revive restores them, and damage forces a wait.
 */
#include "hazards/obstacles/moving/ObstacleMovingFollowParam.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/MathUtil.h"
#include "engine/scene/SceneObject.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleRoutes.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

using engine::Vec3;

void ObstacleMovingFollowParam::Start() {
    omt = obs.Owner().Get<ObstacleMovingFollow>();
    // Without settings no target is looked up. Move() then returns at once, so the code behind
    // that check uses omt untested.
    followTransform = omt ? FindTarget() : nullptr;
    trail.clear();
    trailCache.clear();
    trail.reserve(512);  // for over a minute and a half at the usual time span
    trailCache.reserve(512);
    last = Here();
    followRecordTimeElapsed = omtCheckDelay = 0;
    actionFailCount = 0;
    Change("Action", 1, 0);
    Listen();
    ChangeFollowState(FollowState::follow, 0);
}

void ObstacleMovingFollowParam::Listen() {
    using enum PimloEventType;
    using Self = ObstacleMovingFollowParam;
    if (!G::ED) return;
    G::ED->AddEventListener(TURN, this, &Self::OnTurn);
    G::ED->AddEventListener(CHECK_POINT, this, &Self::OnCheckPoint);
    G::ED->AddEventListener(BATTERY_REVIVE, this, &Self::OnRevive);
    G::ED->AddEventListener(REVIVE, this, &Self::OnRevive);
    G::ED->AddEventListener(HIT_OBSTACLE, this, &Self::OnHitObstacle);
}

void ObstacleMovingFollowParam::ChangeFollowState(FollowState to, float duration) {
    state = to;
    followTimeElapsed = 0;
    followTimeDuration = duration;
    speed = obs.movingMinSpeed;
}

ObstacleMovingFollowParam::Point ObstacleMovingFollowParam::Here() const { return {obs.Position(), obs.Owner().Euler().y}; }

void ObstacleMovingFollowParam::Move(float seconds) {
    if (!followTransform) return;
    Record(seconds);
    followDist = glm::distance(obs.Position(), followTransform->Position());
    if (!isLazy && CanLazy(seconds)) {
        Change("Lazy", omt->lazyTimeScale, omt->lazyDuration);
        isLazy = true;
    }
    if (state == FollowState::follow) return Follow(seconds);
    // The delay after an attack stands still while the target is within the radius, and runs only
    // once it has got away.
    if (state == FollowState::attack && followDist < obs.followAttackRadius) return;
    followTimeElapsed += seconds;
    if (followTimeElapsed >= followTimeDuration) ChangeFollowState(FollowState::follow, 0);
}

// ---- the trail

void ObstacleMovingFollowParam::Record(float seconds) {
    followRecordTimeElapsed += seconds;
    if (followRecordTimeElapsed < obs.followRecordTimeSpan) return;
    followRecordTimeElapsed -= obs.followRecordTimeSpan;
    const Point now{followTransform->Position(), followTransform->Euler().y};
    const bool hasMoved = trail.empty() || glm::distance(trail.back().pos, now.pos) > 0.001f;
    if (hasMoved) trail.push_back(now);
}

void ObstacleMovingFollowParam::Follow(float seconds) {
    if (!trail.empty()) Advance(seconds);
    if (followDist < obs.followAttackRadius) ChangeFollowState(FollowState::attack, obs.followDelayAfterAttack);
}

void ObstacleMovingFollowParam::Advance(float seconds) {
    followTimeElapsed += seconds * omtTimeScale;
    // Mood time runs in unscaled seconds and only here, so it stands still during attack and wait.
    if ((isBerserk || isLazy) && (omtDuration -= seconds) <= 0) Change("Action", 1, 0);
    // The duration is 0 right after a change of state. Skipping avoids a division by zero, and the
    // next point is chosen below.
    if (followTimeDuration > 0) {
        const float share = std::min(followTimeElapsed / followTimeDuration, 1.f);
        obs.Owner().Place(engine::Lerp(from.pos, to.pos, share), engine::FromEuler({0, engine::Lerp(from.yaw, to.yaw, share), 0}));
    }
    if (followTimeElapsed >= followTimeDuration) CalcFollowParams();
}

/// Starts the way to the next point of the trail. Height counts only a fifth, so that the obstacle does not fall back on slopes.
void ObstacleMovingFollowParam::CalcFollowParams() {
    // Carries spare time over to the next way: 0.27 of 0.25 seconds leaves 0.02. The trail must
    // not be empty here, which Follow() ensures.
    followTimeElapsed -= followTimeDuration;
    from = Here();
    to = trail.front();
    // Turns the short way round: from 350 to 10 degrees, the goal becomes 370 and not 10.
    to.yaw = from.yaw + engine::DeltaAngle(from.yaw, to.yaw);
    trail.erase(trail.begin());
    // The acceleration counts once for each point, not per second. The inner max keeps the bounds
    // in order, as std::clamp requires.
    speed = std::clamp(speed + obs.movingAcc, obs.movingMinSpeed, std::max(obs.movingMinSpeed, obs.movingMaxSpeed));
    const Vec3 way = (to.pos - from.pos) * Vec3(1, 0.2f, 1);
    followTimeDuration = glm::length(way) / std::max(speed, 0.001f);
}

// ---- moods

void ObstacleMovingFollowParam::Change(const char* action, float timeScale, float duration) {
    // Clears both moods, so callers must set their own flag after this call.
    isBerserk = isLazy = false;
    omtTimeScale = timeScale;
    omtDuration = duration;
    if (omt && omt->anim) omt->anim->Play(action);
}

bool ObstacleMovingFollowParam::CanLazy(float seconds) {
    if (!omt->useLazy) return false;
    if (omtCheckDelay > 0 && (omtCheckDelay -= seconds) > 0) return false;
    if (followDist > omt->lazyDistance) return false;
    const bool isLucky = MathUtil::Chance01(omt->lazyProb);
    // Without this delay, a lost draw would be repeated in the next frame.
    if (!isLucky) omtCheckDelay = omt->lazyDelay;
    return isLucky;
}

/// Called after each bad turn. Draws once for every `actionFailCount` of them.
bool ObstacleMovingFollowParam::CanBerserk() {
    if (!omt || !omt->useBerserk || ++actionFailCount != omt->actionFailCount) return false;
    actionFailCount = 0;
    return MathUtil::Chance01(omt->berserkProb);
}

// ---- event handlers

void ObstacleMovingFollowParam::OnTurn(EActionEvent& e) {
    // CanBerserk() must come last because it counts the turn: bad turns during the berserk mood
    // are left out.
    if (ACTION_RESULT(e.result) != ACTION_RESULT::bad || isBerserk || !CanBerserk()) return;
    Change("Berserk", omt->berserkTimeScale, omt->berserkDuration);
    isBerserk = true;
}

void ObstacleMovingFollowParam::OnCheckPoint(EActionEvent&) {
    trailCache = trail;
    last = Here();
}

void ObstacleMovingFollowParam::OnRevive(EGameEvent&) {
    trail = trailCache;
    obs.Owner().Place(last.pos, engine::FromEuler({0, last.yaw, 0}));
    // After the wait, following begins with a duration of 0, so a new way starts at the restored
    // position and the old one is dropped.
    ChangeFollowState(FollowState::wait, obs.followDelayAfterRevive);
}

void ObstacleMovingFollowParam::OnHitObstacle(EHitObstacleEvent& e) {
    if (e.hasDamage) OnRepelled();
}

void ObstacleMovingFollowParam::OnRepelled() { ChangeFollowState(FollowState::wait, obs.followDelayAfterAttack); }

}  // namespace pimlo
