#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

class GameModeBase;

/// Stands at a point of the road path. A car that touches it heads for the next point.
class SignRoadPathTrigger : public engine::Component {
    struct Description;

public:
    void Init(GameModeBase* game, int index);

    void OnTriggerEnter(engine::Collider& other) override;

private:
    engine::Ref<GameModeBase> ctlGame;
    int idx = 0;  // of its point
};

}  // namespace pimlo
