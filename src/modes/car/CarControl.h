#pragma once
#include <memory>
#include "engine/scene/Component.h"

namespace pimlo {

class GameModeBase;
class RoadPathChecker;

/// Any car on the track: the player's, or a ghost's.
class CarControl : public engine::Component {
    struct Description;

public:
    CarControl();
    ~CarControl() override;

    engine::Ref<GameModeBase> ctlGame;
    bool isActor = false;  // the player's
    bool isReady = false;  // the race is running for it
    std::unique_ptr<RoadPathChecker> roadPathChecker;
};

}  // namespace pimlo
