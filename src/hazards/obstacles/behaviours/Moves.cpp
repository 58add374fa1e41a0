// Behaviours that take control from the driver for a while.
#include "core/constants/Constants.h"
#include "core/extensions/MathUtil.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/StatusParam.h"

namespace pimlo {

/// Base of behaviours that last for some seconds.
class TimedBehaviour : public ObstacleBehaviour {
public:
    struct Description;
    float duration = 0;
};
DESCRIBE_RECORD(TimedBehaviour) { FIELDS(duration); }

/// Makes the car invulnerable.
class ObMomentaryShield : public TimedBehaviour {
public:
    struct Description;
    void DoEnter(Obstacle&, CarActor&, ParamControl& param) override { param.status->SetMomentaryShield(duration); }
};
DESCRIBE_RECORD(ObMomentaryShield) {}

class ObStun : public TimedBehaviour {
public:
    struct Description;
    void DoEnter(Obstacle&, CarActor&, ParamControl& param) override { param.status->SetStun(duration); }
};
DESCRIBE_RECORD(ObStun) {}

class ObReverse : public TimedBehaviour {
public:
    struct Description;
    void DoEnter(Obstacle&, CarActor& car, ParamControl& param) override {
        car.mgrAnimation->CreateTween_Reverse(duration);
        param.status->SetReverse(duration);
    }
};
DESCRIBE_RECORD(ObReverse) {}

class ObTweenJump : public TimedBehaviour {
public:
    struct Description;
    void DoEnter(Obstacle&, CarActor& car, ParamControl&) override {
        car.mgrAnimation->CreateTween_Fake(duration);
        car.JumpCustom(downSpeed, forwardSpeed);
    }

    float downSpeed = 0, forwardSpeed = 0;  // factors, see JumpParam::InitAction_Custom()
};
DESCRIBE_RECORD(ObTweenJump) { FIELDS(downSpeed, forwardSpeed); }

/// Lets the car slip to a random place across the lane, without leaving it.
class ObTweenSlip : public TimedBehaviour {
public:
    struct Description;
    void DoEnter(Obstacle& obs, CarActor& car, ParamControl& param) override {
        const float centre = param.move->useX ? obs.Position().x : obs.Position().z;
        const float room = 0.5f - car.bodyBounds.halfWidth;
        car.mgrAnimation->CreateTween_Slip(duration, engine::Random::Range(centre - room, centre + room));
    }
};
DESCRIBE_RECORD(ObTweenSlip) {}

NAMED_ENUM(TYPE_OBSTACLE_FACING, forward = 1, backward, sideways, upward);

/// Pushes the car in the obstacle's direction while it stays inside. Acts only on cars that come from the side given by `facing`.
class ObPush : public ObstacleBehaviour {
public:
    struct Description;
    ObPush() { triggerType = TYPE_TRIGGER::stay; }
    void DoEnter(Obstacle& obs, CarActor&, ParamControl& param) override {
        param.effect->AddPushOffset(obs.uid, CalcOffset(param.move->dirIdx, obs.DirIdx()), clamped);
    }
    void DoExit(Obstacle& obs, CarActor&, ParamControl& param) override { param.effect->ClearPushOffset(obs.uid); }

    TYPE_OBSTACLE_FACING facing = TYPE_OBSTACLE_FACING::forward;
    float speed = 0;
    bool clamped = true;  // keeps the car in its lane; unclamped pushes don't move it at all

private:
    engine::Vec3 CalcOffset(int carHeading, int heading) const {
        using enum TYPE_OBSTACLE_FACING;
        static constexpr TYPE_OBSTACLE_FACING facings[]{forward, sideways, backward, sideways};
        const int turn = MathUtil::AddDirectionIndex(carHeading, -heading);
        return facings[turn] == facing ? Constants::DIRECTIONS[std::size_t(heading)] * speed : engine::zero3;
    }
};
DESCRIBE_RECORD(ObPush) { FIELDS(facing, speed, clamped); }

}  // namespace pimlo
