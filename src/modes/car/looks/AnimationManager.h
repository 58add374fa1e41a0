#pragma once
#include <array>
#include <memory>
#include <string>
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"
#include "engine/motion/AnimationClip.h"
#include "engine/scene/Routine.h"

namespace engine {
class Sequence;
}

namespace pimlo {

class CarControl;

NAMED_ENUM(TYPE_CAR_TWEEN, fake, animation, spin, clattering, spring, tumbling, outside);

/// What obstacles do to a car's body: clips of its model, slides, throws. One reaction of each kind runs at a time; while there is
/// any, the driver is not in control.
class AnimationManager {
public:
    explicit AnimationManager(CarControl& ctlCar) : ctlCar(ctlCar) {}

    /// For so many seconds it counts as a reaction; with 0 it only plays.
    void PlayAnimation(float duration, const std::string& animName, engine::Wrap wrapMode);
    void StopAnimation(const std::string& animName);  // the car has left; one that has a duration ends by itself

    void CreateTween_Fake(float duration, TYPE_CAR_TWEEN type = TYPE_CAR_TWEEN::fake);  // nothing moves
    void CreateTween_Slip(float duration, float xz);                                    // across the lane
    void CreateTween_Reverse(float duration) { CreateTween_Fake(duration, TYPE_CAR_TWEEN::spring); }
    void CreateTween_Outside(float duration, engine::Vec3 toPos);
    void ClearTween(TYPE_CAR_TWEEN type, bool checkEmpty);
    void ClearAll();  // the car has died, or is back
    bool IsRunning(TYPE_CAR_TWEEN type) const { return tweens[std::size_t(type)].isRunning; }

private:
    struct Reaction {
        bool isRunning = false;
        std::shared_ptr<engine::Sequence> sequence;
        engine::RoutineHandle wait;
    };
    Reaction& Begin(TYPE_CAR_TWEEN type, float duration, float xz = 0);
    void Run(TYPE_CAR_TWEEN type, std::shared_ptr<engine::Sequence> sequence);
    void AddGhostLog(TYPE_CAR_TWEEN type, float duration, int amount, float xz) const;

    CarControl& ctlCar;
    std::array<Reaction, 7> tweens;  // by kind
};

}  // namespace pimlo
