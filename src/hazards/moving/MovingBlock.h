#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "hazards/moving/MovingBlockParam.h"
#include "hazards/signs/TriggerTargets.h"

namespace pimlo {

class GameModeBase;

/// Carries the blocks below it along a route, and the cars that stand on them.
class MovingBlock : public engine::Component, public IStartTriggerTarget {
    struct Description;

public:
    void Init(GameModeBase& game);
    void LazyStart();  // once, at the start of the race
    void OnSignTriggerStart() override { LazyStart(); }
    /// A car has come onto it, or has left it.
    void SetPlatformTarget(engine::SceneObject& target, bool on);

    bool autoStart = true;     // no sign starts it
    bool isPlatform = true;    // it carries cars
    bool yoyoInverse = false;  // comes back the way it went
    bool playOnce = false;
    std::vector<MovingBlockParam> routes;

private:
    engine::Ref<GameModeBase> ctlGame;
    bool started = false;
};

}  // namespace pimlo
