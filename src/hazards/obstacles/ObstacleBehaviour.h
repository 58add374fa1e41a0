#pragma once
#include "engine/base/NamedEnum.h"
#include "hazards/signs/TriggerTargets.h"

namespace pimlo {

class CarActor;
class Obstacle;

/// How a contact is classed.
NAMED_ENUM(TYPE_OBSTACLE_EFFECT, none, damage, speed, death, push);

/// One thing that an obstacle does to a car. Templates give each obstacle a list of them.
class ObstacleBehaviour {
public:
    struct Description;
    virtual ~ObstacleBehaviour() = default;

    virtual void Init() {}
    virtual void Reset() {}  // back from the pool
    virtual void DoIgnore(Obstacle&, CarActor&) {}
    virtual void DoEnter(Obstacle&, CarActor&) {}
    virtual void DoStay(Obstacle&, CarActor&) {}
    virtual void DoExit(Obstacle&, CarActor&) {}

    bool active = true;
    TYPE_TRIGGER triggerType = TYPE_TRIGGER::once;
    TYPE_OBSTACLE_EFFECT effectType = TYPE_OBSTACLE_EFFECT::none;

protected:
    /// For those that act again and again: is it time?
    bool CheckElapsed(float duration);

    float elapsed = 0;
};

}  // namespace pimlo
