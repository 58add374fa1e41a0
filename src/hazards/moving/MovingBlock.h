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

/// Carries the blocks below it along a route, and the cars that stand on them.
class MovingBlock : public engine::Component, public IStartTriggerTarget, public IReviveTarget {
    struct Description;

public:
    void Init(GameModeBase& game);
    void LazyStart();  // at the start of the race, or by a sign
    void OnSignTriggerStart() override { LazyStart(); }
    void OnRevive() override;
    void Stop();  // where it is. Started again it begins anew
    /// A car has come onto it, or has left it.
    void SetPlatformTarget(engine::SceneObject& target, bool on);

    bool autoStart = true;     // no sign starts it
    bool isPlatform = true;    // it carries cars
    bool yoyoInverse = false;  // comes back the way it went
    bool playOnce = false;
    std::vector<MovingBlockParam> routes;

protected:
    void Update() override;

private:
    struct MovingBlockPlatformTarget {
        engine::Ref<CarControl> car;
        engine::Vec3 lastPos{0};  // of the block, when the car was last moved
    };
    void BeginSteps(bool waits);
    bool BeginStep(const MovingBlockParam& step);
    bool NextStep();
    bool CanMove() const;
    void MoveTo(engine::Vec3 position);

    engine::Ref<GameModeBase> ctlGame;
    engine::Vec3 home{0};  // where it waits for its sign
    std::vector<MovingBlockPlatformTarget> platformTargets;
    bool started = false;
    std::size_t routeIdx = 0;
    bool inversed = false;  // on the way back

    // ---- the present step
    std::optional<float> wait;  // game seconds that are left; none: it moves, or rests
    bool isMoving = false;
    float duration = 0, elapsed = 0;
    float elapsedOffset = 0;  // how late the next step begins
    engine::Vec3 fromPos{0}, toPos{0};
};

}  // namespace pimlo
