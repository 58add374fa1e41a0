#pragma once
#include "engine/base/NamedEnum.h"
#include "hazards/signs/TriggerTargets.h"

namespace pimlo {

class CarActor;
class Obstacle;
class ParamControl;

/// How a contact is classed.
NAMED_ENUM(TYPE_OBSTACLE_EFFECT, none, damage, speed, death, push);

/// One thing that an obstacle does to a car. Templates give each obstacle a list of them; nobody else needs to know the kinds, so
/// they stand in the .cpp files beside this one.
///
///     behaviours
///         - ObDamageValueOnce amount=2
///         - ObAnimationOnce modelAnim=Shake
class ObstacleBehaviour {
public:
    struct Description;
    virtual ~ObstacleBehaviour() = default;

    virtual void Init() {}   // the obstacle is there
    virtual void Reset() {}  // it is back from its pool
    virtual void DoIgnore(Obstacle&, CarActor&, ParamControl&) {}
    virtual void DoEnter(Obstacle&, CarActor&, ParamControl&) {}
    virtual void DoStay(Obstacle&, CarActor&, ParamControl&) {}
    virtual void DoExit(Obstacle&, CarActor&, ParamControl&) {}

    bool active = true;
    TYPE_TRIGGER triggerType = TYPE_TRIGGER::once;
    TYPE_OBSTACLE_EFFECT effectType = TYPE_OBSTACLE_EFFECT::none;

protected:
    /// For those that act again and again: is it time?
    bool CheckElapsed(float duration);

    float elapsed = 0;
};

/// What another kind does as the car comes, done again and again as long as it stays.
template <class Once>
class Repeated : public Once {
public:
    Repeated() { this->triggerType = TYPE_TRIGGER::stay; }
    void DoEnter(Obstacle&, CarActor&, ParamControl&) override { this->elapsed = duration; }
    void DoStay(Obstacle& obs, CarActor& car, ParamControl& param) override {
        if (this->CheckElapsed(duration)) Once::DoEnter(obs, car, param);
    }
    void DoExit(Obstacle&, CarActor&, ParamControl&) override { this->elapsed = 0; }

    float duration = 0;  // seconds of the game in between
};

}  // namespace pimlo
