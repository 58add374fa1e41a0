/*
 * Moves a car up and down: the InitAction methods start a jump in phase 1 or renew it in the air,
 * CheckPhase follows it back to phase 0, and CalcFall takes gravity off the upward speed each
 * frame. ApplyRotation turns that speed into the pitch. While a jump is active, ParamControl
 * drives the car with forwardSpeed instead of its normal speed.
 */
#include "modes/motion/moves/JumpParam.h"
#include <algorithm>
#include "core/Game.h"
#include "core/extensions/ListExtensions.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/World.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/car/CarControl.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/SlopeParam.h"
#include "modes/motion/moves/TurnParam.h"
#include "world/easing/EasingUtil.h"

namespace pimlo {

using engine::world;

void JumpParam::Reset() {
    phase = count = 0;
    forwardSpeed = downSpeed = downSpeedMax = 0;
    ctlParam.ctlCar.bodyAnim->PlayBaseAnim();
}

bool JumpParam::Available() const { return count < ctlParam.setting->jumpCountMax; }

/// Returns the forward speed of a jump. Above the lower end of jumpForwardSpeedRange it is reduced, because such cars would fly too far.
/// The reduction fades towards the upper end.
float JumpParam::ForwardSpeed() const {
    const auto& [slow, fast] = ctlParam.setting->jumpForwardSpeedRange;
    const auto& [least, most] = ctlParam.setting->jumpDownSpeedRange;
    const float speed = ctlParam.move->speed;
    if (speed <= slow) return speed;
    const float capped = std::min(speed, fast);
    // With a speed range of 4 to 8 and divisors of 1 to 1.4, a speed of 6 gives 6 / 1.2 = 5, and 8
    // or more gives 8.
    return capped / (least + (most - least) * (fast - capped) / (fast - slow));
}

void JumpParam::InitAction_Single(bool playAni) {
    const CarSetting& setting = *ctlParam.setting;
    pressTime = world.realTime;
    phase = 1;
    count = 1;
    downSpeed = setting.jumpSpeedMax[0];
    downSpeedMax = downSpeed * (1 + setting.jumpDownSpeedScale);
    forwardSpeed = ForwardSpeed() * (1 + setting.jumpForwardSpeedScale);
    if (!playAni) return;
    lastAnimTime = world.time;
    ctlParam.ctlCar.bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Jump);
}

void JumpParam::InitAction_Multi() {
    CarBodyAnimation& body = *ctlParam.ctlCar.bodyAnim;
    // In the air only the upward speed is renewed and forwardSpeed stays. From the ground the jump
    // counts as two.
    if (Active()) {
        downSpeed = downSpeedMax;
        ++count;
    } else {
        InitAction_Single(true);
        downSpeed = ctlParam.setting->jumpSpeedMax[1];
        downSpeedMax = downSpeed * (1 + ctlParam.setting->jumpDownSpeedScale);
        count = 2;
    }
    // Also true for a multi jump from the ground, whose single jump has just set lastAnimTime.
    if (world.time - lastAnimTime < 0.2) {  // the clip of the first jump has only just started
        body.Stop();
        body.PlayBaseAnim();
    }
    body.Play(TYPE_CAR_BODY_EXTRA_ANIM::Jump2);
}

// Leaves count alone, so this jump uses up none of those that jumpCountMax allows.
void JumpParam::InitAction_Custom(float downFactor, float forwardFactor) {
    pressTime = world.realTime;
    phase = 1;
    downSpeed = ctlParam.setting->jumpSpeedMax[0];
    downSpeedMax = downSpeed * downFactor;
    forwardSpeed = ForwardSpeed() * forwardFactor;
    ctlParam.ctlCar.bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Jump);
}

void JumpParam::Fall() { downSpeed = -3 * ctlParam.setting->jumpSpeedMax[1]; }

float JumpParam::CalcFall(bool groundHit) {
    // Gravity also adds up on the ground. CheckPhase clears it there, so a car that leaves an edge
    // starts its fall slowly.
    downSpeed -= ctlParam.world->gravity * ctlParam.setting->Gravity() * Game::DeltaTime();
    return groundHit && !Active() ? -0.01f : downSpeed;  // slightly down, to keep contact with the ground
}

void JumpParam::CheckPhase(bool isGrounded) {
    // Phase 1 keeps a check that comes while the car still touches the ground after takeoff from
    // being taken for a landing.
    if (phase == 2 && isGrounded) {
        ctlParam.ctlCar.bodyAnim->PlayBaseAnim();
        phase = count = 0;
    } else if (phase == 1 && !isGrounded) {
        phase = 2;
    } else if (phase == 0 && isGrounded) {
        downSpeed = 0;  // accumulated by gravity while the car was on the ground
    }
}

void JumpParam::ApplyRotation(engine::SceneObject& car) {
    const float slope = ctlParam.slope->Angle();
    const float most = slope == 0 ? GROUND_ANGLE_MAX : SLOPE_ANGLE_MAX;
    // The lift is greatest at downSpeedMax, 0 at the top of the jump and negative in the fall. Off
    // a slope, half of downSpeedMax gives about 12 of the 17 degrees.
    const float lift = downSpeedMax == 0 ? 0 : EasingUtil::SineOut(downSpeed, 0, most, downSpeedMax);
    car.SetEuler({slope + lift, ctlParam.turn->Active() ? ctlParam.turn->Yaw() : car.Euler().y, 0});
}

std::string JumpParam::ToSyncParam() const {
    const float values[]{forwardSpeed, downSpeed, downSpeedMax};
    return Join(values, ",");
}

void JumpParam::Sync(std::string_view param) { Sync(ToFloatArray(param)); }

void JumpParam::Sync(std::span<const float> values) {
    if (values.size() < 3) return;
    forwardSpeed = values[0];
    downSpeed = values[1];
    downSpeedMax = values[2];
}

}  // namespace pimlo
