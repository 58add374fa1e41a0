/*
 * Carries out what obstacles do to a car on contact: they cost energy or life, change speed, give
 * score or coins, play animations and push. Each effect is a small record whose values are
 * described for templates. Obstacle calls DoEnter() on its active behaviours at a hit, and
 * DoExit() once a lasting contact ends. The effects keep hardly any state of their own and work
 * through the car's parameters, its animation manager and the game's managers.
 */
#include "hazards/obstacles/ObstacleEffects.h"
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/extensions/MathUtil.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/GameModeBase.h"
#include "modes/ScoreManager.h"
#include "modes/car/AnimationManager.h"
#include "modes/car/CarActor.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/StatusParam.h"

namespace pimlo {

using engine::Vec3;

// The strings are the names under which the values are described, so they have to agree with the
// templates that set them.
DESCRIBE_RECORD(ObDamageValueOnce) { Field("amount", &ObDamageValueOnce::amount); }
DESCRIBE_RECORD(ObDamageValueStay) { Field("duration", &ObDamageValueStay::duration); }
DESCRIBE_RECORD(ObDeath) { Field("damage", &ObDeath::damage); }
DESCRIBE_RECORD(ObTweenThrow) {
    Field("distance", &ObTweenThrow::distance);
    Field("height", &ObTweenThrow::height);
    Field("duration", &ObTweenThrow::duration);
}
DESCRIBE_RECORD(ObSpeedPercentOnce) {
    Field("percent", &ObSpeedPercentOnce::percent);
    Field("speedMin", &ObSpeedPercentOnce::speedMin);
}
DESCRIBE_RECORD(ObSpeedPercentStay) { Field("duration", &ObSpeedPercentStay::duration); }
DESCRIBE_RECORD(ObSpeedValueOnce) {
    Field("amount", &ObSpeedValueOnce::amount);
    Field("speedMin", &ObSpeedValueOnce::speedMin);
}
DESCRIBE_RECORD(ObSpeedValueStay) { Field("duration", &ObSpeedValueStay::duration); }
DESCRIBE_RECORD(ObScoreOnce) {
    Field("amount", &ObScoreOnce::amount);
    Field("prob", &ObScoreOnce::prob);
}
DESCRIBE_RECORD(ObScoreStay) { Field("duration", &ObScoreStay::duration); }
DESCRIBE_RECORD(ObCoinOnce) { Field("prob", &ObCoinOnce::prob); }
DESCRIBE_RECORD(ObCoinStay) { Field("duration", &ObCoinStay::duration); }
DESCRIBE_RECORD(ObMomentaryShield) { Field("duration", &ObMomentaryShield::duration); }
DESCRIBE_RECORD(ObStun) { Field("duration", &ObStun::duration); }
DESCRIBE_RECORD(ObReverse) { Field("duration", &ObReverse::duration); }
DESCRIBE_RECORD(ObTweenJump) {
    Field("downSpeed", &ObTweenJump::downSpeed);
    Field("forwardSpeed", &ObTweenJump::forwardSpeed);
    Field("duration", &ObTweenJump::duration);
}
DESCRIBE_RECORD(ObTweenSlip) { Field("duration", &ObTweenSlip::duration); }
DESCRIBE_RECORD(ObAnimationOnce) {
    Field("modelAnim", &ObAnimationOnce::modelAnim);
    Field("wrapMode", &ObAnimationOnce::wrapMode);
    Field("duration", &ObAnimationOnce::duration);
}
DESCRIBE_RECORD(ObAnimationStay) {
    Field("modelAnim", &ObAnimationStay::modelAnim);
    Field("wrapMode", &ObAnimationStay::wrapMode);
}
DESCRIBE_RECORD(ObParticleOnce) { Field("particle", &ObParticleOnce::particle); }
DESCRIBE_RECORD(ObParticleStay) { Field("duration", &ObParticleStay::duration); }
DESCRIBE_RECORD(ObPush) {
    Field("facing", &ObPush::facing);
    Field("speed", &ObPush::speed);
    Field("clamped", &ObPush::clamped);
}

/// How strongly this car feels that obstacle.
static float Scale(const Obstacle& obstacle, const CarActor& car) {
    // Applied below to changes of speed and to the chances of score and coins. Damage, stun and
    // the other effects take their values unscaled.
    return car.ctlParam->setting->GetObstacleEffectScale(obstacle.gid, obstacle.tid);
}

// ---- energy and life

static void Hurt(CarActor& car, int amount) {
    // An amount of zero or less neither restores energy nor sends an event.
    if (amount <= 0) return;
    car.ctlParam->energy->Incr(-amount);
    G::DispatchEvent(EventCreator::BatteryDamageEvent(amount));
}

void ObDamageValueOnce::DoEnter(Obstacle&, CarActor& car) { Hurt(car, amount); }

void ObDeath::DoEnter(Obstacle&, CarActor& car) {
    // Energy is taken and reported first, so the damage event precedes the death.
    Hurt(car, damage);
    car.ProcDead(TYPE_GAMEOVER::instanceDeath);
}

void ObTweenThrow::DoEnter(Obstacle& obstacle, CarActor& car) {
    // The target depends on where the obstacle faces, not the car. From (10, 0, 5) with direction
    // (0, 0, 1), distance 3 and height 2, the car is thrown to (10, 2, 8).
    const Vec3 to = obstacle.Position() + Constants::DIRECTIONS[std::size_t(obstacle.DirIdx())] * distance + Vec3(0, height, 0);
    car.mgrAnimation->CreateTween_Outside(duration, to);
    // Death waits slightly longer than the throw, so the tween can reach its target first.
    car.ProcTimedDead(TYPE_GAMEOVER::instanceDeath, duration + 0.07f);
}

// ---- speed

void ObSpeedPercentOnce::DoEnter(Obstacle& obstacle, CarActor& car) {
    // The scale weakens or strengthens the change but leaves the lower limit as it is. Only the
    // limit needs converting, since the change is a percentage.
    car.ctlParam->move->IncrSpeedPercent(Scale(obstacle, car) * percent, ConvertUtil::ConvertSpeedH2M(speedMin));
}
void ObSpeedValueOnce::DoEnter(Obstacle& obstacle, CarActor& car) {
    // Here the change is an absolute speed and is converted like the limit. A scale of 0.5 turns
    // an amount of -20 into -10 before the conversion.
    const float change = ConvertUtil::ConvertSpeedH2M(Scale(obstacle, car) * float(amount));
    car.ctlParam->move->IncrSpeed(change, ConvertUtil::ConvertSpeedH2M(speedMin));
}

// ---- gifts

void ObScoreOnce::DoEnter(Obstacle& obstacle, CarActor& car) {
    // The scale alters the chance and not the amount: 0.5 with a prob of 0.4 gives a chance of
    // 0.2. Modes without a score manager give nothing.
    if (car.ctlGame->mgrScore && MathUtil::Chance01(Scale(obstacle, car) * prob)) car.ctlGame->mgrScore->IncrScore(amount, false);
}
void ObCoinOnce::DoEnter(Obstacle& obstacle, CarActor& car) {
    if (MathUtil::Chance01(Scale(obstacle, car) * prob)) car.OnHit_FieldItem(3, TYPE_ITEM::coin);
}
// While this shield lasts, OnTriggerEnter() turns the car's new contacts away before any behaviour
// runs, unless the obstacle is a helper.
void ObMomentaryShield::DoEnter(Obstacle&, CarActor& car) { car.ctlParam->status->SetMomentaryShield(duration); }

// ---- what it goes through

void ObStun::DoEnter(Obstacle&, CarActor& car) { car.ctlParam->status->SetStun(duration); }

void ObReverse::DoEnter(Obstacle&, CarActor& car) {
    // Tween and status get the same duration and have to stay in step.
    car.mgrAnimation->CreateTween_Reverse(duration);
    car.ctlParam->status->SetReverse(duration);
}

void ObTweenJump::DoEnter(Obstacle&, CarActor& car) {
    car.mgrAnimation->CreateTween_Fake(duration);
    car.JumpCustom(downSpeed, forwardSpeed);
}

void ObTweenSlip::DoEnter(Obstacle& obstacle, CarActor& car) {
    const Vec3 at = obstacle.Position();
    // Keeps the whole car within half a unit of the obstacle's centre. At lane 2 with a half width
    // of 0.2 the target lies between 1.7 and 2.3. The half width has to stay below 0.5 for this.
    const float lane = car.ctlParam->move->useX ? at.x : at.z, room = 0.5f - car.bodyBounds.halfWidth;
    car.mgrAnimation->CreateTween_Slip(duration, engine::Random::Range(lane - room, lane + room));
}

void ObAnimationOnce::DoEnter(Obstacle&, CarActor& car) { car.mgrAnimation->PlayAnimation(duration, modelAnim, wrapMode); }
void ObAnimationStay::DoEnter(Obstacle&, CarActor& car) { car.mgrAnimation->PlayAnimation(0, modelAnim, wrapMode); }
// Reached through LeaveCar(), which does nothing unless an active behaviour of the obstacle has
// the trigger type stay. The animation relies on that to be stopped here.
void ObAnimationStay::DoExit(Obstacle&, CarActor& car) { car.mgrAnimation->StopAnimation(modelAnim); }

// Hides the effect when the obstacle comes back from the pool, so the next hit can show it again.
void ObParticleOnce::Reset() {
    if (particle) particle->SetActive(false);
}
void ObParticleOnce::DoEnter(Obstacle&, CarActor&) {
    if (particle) particle->SetActive(true);
}

// ---- pushes

Vec3 ObPush::CalcOffset(int obstacle, int car) const {
    // The car's direction as seen from the obstacle: 0 is the same way, 2 the opposite way, an odd
    // number crosswise. Obstacle 1 and car 3 give 2, so a push that faces backward applies.
    const int between = MathUtil::AddDirectionIndex(car, -obstacle);
    const bool applies = (facing == TYPE_OBSTACLE_FACING::forward && between == 0) ||
                         (facing == TYPE_OBSTACLE_FACING::backward && between == 2) ||
                         (facing == TYPE_OBSTACLE_FACING::sideways && between % 2 == 1);
    // The push goes where the obstacle points, whichever way the car is driving. If the facing
    // doesn't match, the offset is zero.
    return applies ? Constants::DIRECTIONS[std::size_t(obstacle)] * speed : Vec3(0);
}

void ObPush::DoEnter(Obstacle& obstacle, CarActor& car) {
    // The direction is compared once, on entry. Storing the offset under the obstacle's uid lets
    // DoExit() remove just this push while those of other obstacles go on.
    car.ctlParam->effect->AddPushOffset(obstacle.uid, CalcOffset(obstacle.DirIdx(), car.ctlParam->move->dirIdx), clamped);
}
void ObPush::DoExit(Obstacle& obstacle, CarActor& car) { car.ctlParam->effect->ClearPushOffset(obstacle.uid); }

}  // namespace pimlo
