#pragma once
#include "hazards/obstacles/moving/ObstacleMovingParam.h"

namespace engine {
class Sequence;
}

namespace pimlo {

/// Moves along the WaypointPath that the map has given the obstacle.
class ObstacleMovingPathParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;
    void OnHit() override { pauseDuration = 1.5f; }

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    std::shared_ptr<engine::Sequence> pathTween;  // advanced by Move() only
    float elapsed = 0;
    float pauseDuration = 0;  // seconds left of the pause after a hit
};

}  // namespace pimlo
