#pragma once
#include <optional>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "hazards/moving/MovingBlockParam.h"
#include "hazards/signs/TriggerTargets.h"
#include "world/track/ReviveTarget.h"

namespace pimlo {

class CarControl;
class GameModeBase;

/// Moves its object, including all child blocks and the cars on them, along a route.
class MovingBlock : public engine::Component, public IStartTriggerTarget, public IReviveTarget {
    struct Description;

public:
    void Init(GameModeBase& game);
    void LazyStart();  // starts the route; called at the start of the race, or by a sign
    void OnSignTriggerStart() override { LazyStart(); }
    void OnRevive() override;
    void Stop();  // stops in place; LazyStart() then begins the route anew
    /// Called when a car has come onto the block (on) or has left it.
    void SetPlatformTarget(engine::SceneObject& target, bool on);

    bool autoStart = true;     // starts with the race; false: a sign starts it
    bool isPlatform = true;    // carries the cars that stand on it
    bool yoyoInverse = false;  // at the end of the route, goes back the way it came
    bool playOnce = false;
    std::vector<MovingBlockParam> routes;

protected:
    void Update() override;

private:
    struct MovingBlockPlatformTarget {
        engine::Ref<CarControl> car;
        engine::Vec3 lastPos{0};  // position of the block when the car was last moved
    };
    void BeginSteps(bool waits);
    bool BeginStep(const MovingBlockParam& step);
    bool NextStep();
    bool CanMove() const;
    void MoveTo(engine::Vec3 position);

    engine::Ref<GameModeBase> ctlGame;
    engine::Vec3 home{0};  // start position
    std::vector<MovingBlockPlatformTarget> platformTargets;
    bool started = false;
    std::size_t routeIdx = 0;
    bool inversed = false;  // on the way back

    // ---- current step
    std::optional<float> wait;  // game seconds left of the delay; empty while moving or at rest
    bool isMoving = false;
    float duration = 0, elapsed = 0;
    float elapsedOffset = 0;  // seconds by which the last step overran, carried over to the next one
    engine::Vec3 fromPos{0}, toPos{0};
};

}  // namespace pimlo
