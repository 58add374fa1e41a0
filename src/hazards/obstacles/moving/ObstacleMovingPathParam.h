#pragma once
#include "hazards/obstacles/moving/ObstacleMovingParam.h"

namespace engine {
class Sequence;
}

namespace pimlo {

/// Moves along the WaypointPath that the map has given the obstacle. On a path back and forth, plays a sound at the far end.
class ObstacleMovingPathParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;
    void OnHit() override { pauseDuration = 1.5f; }
    bool Return() override;

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    std::shared_ptr<engine::Sequence> pathTween;  // advanced by Move() only
    float elapsed = 0;
    float lap = 0;            // seconds there and back; 0: no sound
    float pauseDuration = 0;  // seconds left of the pause after a hit
};

}  // namespace pimlo
