#pragma once
#include <memory>
#include "engine/math/Math.h"
#include "engine/scene/Routine.h"

namespace engine {
class SceneObject;
class Sequence;
}  // namespace engine

namespace pimlo {

class BossControl;
class ParamControl;

/// Flies the car in high arcs: to the exit of a teleport sign, or onto a boss and from there to an exit.
class TeleportParam {
public:
    explicit TeleportParam(ParamControl& ctlParam);
    void Reset();  // cancels the flight and a hit that is still to come

    void InitAction(engine::SceneObject& car, engine::Vec3 toPos, engine::Vec3 toRot);
    void InitAction(engine::SceneObject& car, engine::SceneObject& to, BossControl& target, int damage);

    bool active = false;

private:
    void Begin(engine::Vec3 toRot);
    void Fly();
    void OnEndTween();

    ParamControl& ctlParam;
    float duration;
    const std::shared_ptr<engine::Sequence> flight;
    engine::RoutineHandle attack;
};

}  // namespace pimlo
