#pragma once
#include <memory>
#include "core/scenes/BaseScene.h"

namespace pimlo {

class CarActor;
class TrackManager;

/// The root of a game's scene: owns the track, the car and all that counts in one game.
class GameModeBase : public BaseScene {
    struct Description;

public:
    GameModeBase();
    ~GameModeBase() override;

    /// The stage is loaded, and the game may advance.
    bool IsReady() const;
    /// True also where no car is driven.
    bool IsActorReady() const;

    engine::Ref<CarActor> ctlCar;
    std::unique_ptr<TrackManager> mgrTrack;
    bool isStageLoaded = false;
};

}  // namespace pimlo
