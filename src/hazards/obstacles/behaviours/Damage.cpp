// Behaviours that cost the car energy, or kill it.
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/AnimationManager.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"

namespace pimlo {

// Shared by the damage and death effects. An amount of 0 or less changes no energy and sends no
// event, so a negative value can't refill the car, and an ObDeath with its default damage just
// kills.
static void Hurt(ParamControl& param, int amount) {
    if (amount <= 0) return;
    param.energy->Incr(-amount);
    G::DispatchEvent(EventCreator::BatteryDamageEvent(amount));
}

class ObDamageValueOnce : public ObstacleBehaviour {
public:
    struct Description;
    ObDamageValueOnce() { effectType = TYPE_OBSTACLE_EFFECT::damage; }
    void DoEnter(Obstacle&, CarActor&, ParamControl& param) override { Hurt(param, amount); }

    int amount = 0;  // energy; a heart is 2
};
DESCRIBE_RECORD(ObDamageValueOnce) { FIELDS(amount); }

// Repeated sets elapsed to the full duration on entry, so the first DoStay() already hurts. At a
// duration of 0.5 the next hit follows about half a second later; at 0 every DoStay() hurts.
class ObDamageValueStay : public Repeated<ObDamageValueOnce> {
public:
    struct Description;
};
DESCRIBE_RECORD(ObDamageValueStay) { FIELDS(duration); }

class ObDeath : public ObstacleBehaviour {
public:
    struct Description;
    ObDeath() { effectType = TYPE_OBSTACLE_EFFECT::death; }
    void DoEnter(Obstacle&, CarActor& car, ParamControl& param) override {
        Hurt(param, damage);
        car.ProcDead(TYPE_GAMEOVER::instanceDeath);
    }

    int damage = 0;
};
DESCRIBE_RECORD(ObDeath) { FIELDS(damage); }

/// Throws the car off the track, which kills it.
class ObTweenThrow : public ObstacleBehaviour {
public:
    struct Description;
    ObTweenThrow() { effectType = TYPE_OBSTACLE_EFFECT::death; }
    void DoEnter(Obstacle& obs, CarActor& car, ParamControl&) override {
        // The target is measured from the obstacle, not from the car, so the car lands at the same
        // point wherever it was hit.
        const engine::Vec3 way = Constants::DIRECTIONS[std::size_t(obs.DirIdx())] * distance;
        car.mgrAnimation->CreateTween_Outside(duration, obs.Position() + way + engine::up3 * height);
        // Death comes slightly after the tween's duration: with 0.6 it is set for 0.67.
        car.ProcTimedDead(TYPE_GAMEOVER::instanceDeath, duration + 0.07f);
    }

    float distance = 0, height = 0, duration = 0;
};
DESCRIBE_RECORD(ObTweenThrow) { FIELDS(distance, height, duration); }

}  // namespace pimlo
