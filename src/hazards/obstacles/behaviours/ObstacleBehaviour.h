#pragma once
#include "engine/base/NamedEnum.h"
#include "hazards/signs/TriggerTargets.h"

namespace pimlo {

class CarActor;
class Obstacle;
class ParamControl;

/// Category of a behaviour. Decides, for example, whether a hit shakes the camera and is recorded.
NAMED_ENUM(TYPE_OBSTACLE_EFFECT, none, damage, speed, death, push);

/// One effect of an obstacle on a car. Templates give each obstacle a list of them by class name, as below. No other code refers to the
/// subclasses, so they are defined in the .cpp files of this folder.
///
///     behaviours
///         - ObDamageValueOnce amount=2
///         - ObAnimationOnce modelAnim=Shake
class ObstacleBehaviour {
public:
    struct Description;
    virtual ~ObstacleBehaviour() = default;

    virtual void Init() {}                                         // called once, when the obstacle is set up
    virtual void Reset() {}                                        // called when the obstacle is reused from its pool
    virtual void DoIgnore(Obstacle&, CarActor&, ParamControl&) {}  // called instead of DoEnter() if the car ignores the obstacle
    virtual void DoEnter(Obstacle&, CarActor&, ParamControl&) {}
    virtual void DoStay(Obstacle&, CarActor&, ParamControl&) {}
    virtual void DoExit(Obstacle&, CarActor&, ParamControl&) {}

    bool active = true;
    TYPE_TRIGGER triggerType = TYPE_TRIGGER::once;
    TYPE_OBSTACLE_EFFECT effectType = TYPE_OBSTACLE_EFFECT::none;

protected:
    /// For effects that repeat: returns true once every `duration` seconds.
    bool CheckElapsed(float duration);

    float elapsed = 0;
};

/// Repeats the effect of another behaviour as long as the car stays inside.
template <class Once>
class Repeated : public Once {
public:
    Repeated() { this->triggerType = TYPE_TRIGGER::stay; }
    void DoEnter(Obstacle&, CarActor&, ParamControl&) override { this->elapsed = duration; }
    void DoStay(Obstacle& obs, CarActor& car, ParamControl& param) override {
        if (this->CheckElapsed(duration)) Once::DoEnter(obs, car, param);
    }
    void DoExit(Obstacle&, CarActor&, ParamControl&) override { this->elapsed = 0; }

    float duration = 0;  // game seconds between repetitions
};

}  // namespace pimlo
