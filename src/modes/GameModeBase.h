#pragma once
#include <memory>
#include "core/scenes/BaseScene.h"

namespace pimlo {

class CarActor;
class GameFX;
class LapManager;
class ScoreManager;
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

    // ---- handed on to camera and HUD
    void SetCameraFollowTarget(engine::SceneObject& target);
    void ShakeCamera(float seconds, bool useRotation);
    void UpdateStatus();  // what the HUD shows, at once

    engine::Ref<CarActor> ctlCar;
    engine::Ref<GameFX> ctlFx;
    std::unique_ptr<TrackManager> mgrTrack;
    std::unique_ptr<LapManager> mgrLap;
    std::unique_ptr<ScoreManager> mgrScore;
    bool isStageLoaded = false;
};

}  // namespace pimlo
