#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

class GameModeBase;

/// Trigger at a point of the road path. A car that touches it heads for the next point.
class SignRoadPathTrigger : public engine::Component {
    struct Description;

public:
    void Init(GameModeBase* game, int index);

    void OnTriggerEnter(engine::Collider& other) override;

private:
    engine::Ref<GameModeBase> ctlGame;
    int idx = 0;  // index of its point
};

}  // namespace pimlo
