#pragma once
#include <string>
#include "engine/math/Math.h"
#include "engine/motion/AnimationClip.h"
#include "engine/scene/SceneObject.h"
#include "hazards/obstacles/ObstacleBehaviour.h"

// What obstacles can do to a car. The kinds that end in Once act when it comes, those in Stay again and again while it is there.
namespace pimlo {

/// Does what `Once` does, every so many seconds.
template <class Once>
struct Repeated : Once {
    Repeated() { this->triggerType = TYPE_TRIGGER::stay; }
    void DoEnter(Obstacle&, CarActor&) override { this->elapsed = duration; }
    void DoStay(Obstacle& obstacle, CarActor& car) override {
        if (this->CheckElapsed(duration)) Once::DoEnter(obstacle, car);
    }
    void DoExit(Obstacle&, CarActor&) override { this->elapsed = 0; }

    float duration = 0.5f;
};

/// Takes energy.
struct ObDamageValueOnce : ObstacleBehaviour {
    struct Description;
    ObDamageValueOnce() { effectType = TYPE_OBSTACLE_EFFECT::damage; }
    void DoEnter(Obstacle&, CarActor& car) override;
    int amount = 1;
};
struct ObDamageValueStay : Repeated<ObDamageValueOnce> {
    struct Description;
};

struct ObDeath : ObstacleBehaviour {
    struct Description;
    ObDeath() { effectType = TYPE_OBSTACLE_EFFECT::death; }
    void DoEnter(Obstacle&, CarActor& car) override;
    int damage = 0;
};

/// Throws the car off the track.
struct ObTweenThrow : ObstacleBehaviour {
    struct Description;
    ObTweenThrow() { effectType = TYPE_OBSTACLE_EFFECT::death; }
    void DoEnter(Obstacle& obstacle, CarActor& car) override;
    float distance = 3, height = 1, duration = 0.6f;
};

/// Changes its speed by a share, but never takes it below a minimum in km/h.
struct ObSpeedPercentOnce : ObstacleBehaviour {
    struct Description;
    ObSpeedPercentOnce() { effectType = TYPE_OBSTACLE_EFFECT::speed; }
    void DoEnter(Obstacle& obstacle, CarActor& car) override;
    float percent = 0, speedMin = 36;
};
struct ObSpeedPercentStay : Repeated<ObSpeedPercentOnce> {
    struct Description;
};

/// The same by an amount in km/h.
struct ObSpeedValueOnce : ObstacleBehaviour {
    struct Description;
    ObSpeedValueOnce() { effectType = TYPE_OBSTACLE_EFFECT::speed; }
    void DoEnter(Obstacle& obstacle, CarActor& car) override;
    int amount = 0;
    float speedMin = 36;
};
struct ObSpeedValueStay : Repeated<ObSpeedValueOnce> {
    struct Description;
};

struct ObScoreOnce : ObstacleBehaviour {
    struct Description;
    void DoEnter(Obstacle& obstacle, CarActor& car) override;
    int amount = 0;
    float prob = 1;
};
struct ObScoreStay : Repeated<ObScoreOnce> {
    struct Description;
};

/// Gives a coin.
struct ObCoinOnce : ObstacleBehaviour {
    struct Description;
    void DoEnter(Obstacle& obstacle, CarActor& car) override;
    float prob = 1;
};
struct ObCoinStay : Repeated<ObCoinOnce> {
    struct Description;
};

struct ObMomentaryShield : ObstacleBehaviour {
    struct Description;
    void DoEnter(Obstacle&, CarActor& car) override;
    float duration = 1;
};

struct ObStun : ObstacleBehaviour {
    struct Description;
    void DoEnter(Obstacle&, CarActor& car) override;
    float duration = 1;
};

/// The car drives backwards for a while.
struct ObReverse : ObstacleBehaviour {
    struct Description;
    void DoEnter(Obstacle&, CarActor& car) override;
    float duration = 1;
};

/// Throws it up; the speeds are factors of a jump's.
struct ObTweenJump : ObstacleBehaviour {
    struct Description;
    void DoEnter(Obstacle&, CarActor& car) override;
    float downSpeed = 1, forwardSpeed = 1, duration = 0.5f;
};

/// To some other place of its lane.
struct ObTweenSlip : ObstacleBehaviour {
    struct Description;
    void DoEnter(Obstacle& obstacle, CarActor& car) override;
    float duration = 0.5f;
};

/// Plays a clip of the car's model.
struct ObAnimationOnce : ObstacleBehaviour {
    struct Description;
    void DoEnter(Obstacle&, CarActor& car) override;
    std::string modelAnim;
    engine::Wrap wrapMode = engine::Wrap::once;
    float duration = 0.5f;
};
struct ObAnimationStay : ObstacleBehaviour {
    struct Description;
    ObAnimationStay() { triggerType = TYPE_TRIGGER::stay; }
    void DoEnter(Obstacle&, CarActor& car) override;
    void DoExit(Obstacle&, CarActor& car) override;
    std::string modelAnim;
    engine::Wrap wrapMode = engine::Wrap::loop;
};

struct ObParticleOnce : ObstacleBehaviour {
    struct Description;
    void Reset() override;
    void DoEnter(Obstacle&, CarActor&) override;
    engine::Ref<engine::SceneObject> particle;
};
struct ObParticleStay : Repeated<ObParticleOnce> {
    struct Description;
};

/// From which side a car comes when it is pushed.
NAMED_ENUM(TYPE_OBSTACLE_FACING, forward = 1, backward, sideways, upward);

/// Pushes it along the obstacle's own heading.
struct ObPush : ObstacleBehaviour {
    struct Description;
    ObPush() { triggerType = TYPE_TRIGGER::stay; }
    void DoEnter(Obstacle& obstacle, CarActor& car) override;
    void DoExit(Obstacle& obstacle, CarActor& car) override;
    engine::Vec3 CalcOffset(int obstacle, int car) const;  // headings
    TYPE_OBSTACLE_FACING facing = TYPE_OBSTACLE_FACING::forward;
    float speed = 1;
    bool clamped = true;
};

}  // namespace pimlo
