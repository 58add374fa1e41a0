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

/// Kinds of reactions to obstacles. Recorded runs contain their numbers.
NAMED_ENUM(TYPE_CAR_TWEEN, fake, animation, spin, clattering, spring, tumbling, outside);

/// Plays a car's reactions to obstacles: clips of its model, slides and throws. One reaction of each kind can run at a time. While any is
/// running, the player has no control.
class AnimationManager {
public:
    explicit AnimationManager(CarControl& ctlCar) : ctlCar(ctlCar) {}

    /// Counts as a reaction for `duration` seconds. With 0 the clip only plays.
    void PlayAnimation(float duration, const std::string& animName, engine::Wrap wrapMode);
    void StopAnimation(const std::string& animName);  // when the car leaves the obstacle; ignored while a clip with a duration runs

    void CreateTween_Fake(float duration, TYPE_CAR_TWEEN type = TYPE_CAR_TWEEN::fake);  // a reaction without movement
    void CreateTween_Slip(float duration, float xz);                                    // slides across the lane to the coordinate xz
    void CreateTween_Reverse(float duration) { CreateTween_Fake(duration, TYPE_CAR_TWEEN::spring); }
    void CreateTween_Outside(float duration, engine::Vec3 toPos);
    void ClearTween(TYPE_CAR_TWEEN type, bool checkEmpty);
    void ClearAll();  // called when the car dies or revives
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
    std::array<Reaction, 7> tweens;  // index: TYPE_CAR_TWEEN
};

}  // namespace pimlo
