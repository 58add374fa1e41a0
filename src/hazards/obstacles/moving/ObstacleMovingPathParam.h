#pragma once
#include "hazards/obstacles/moving/ObstacleMovingParam.h"

namespace engine {
class Sequence;
}

namespace pimlo {

/// Along the points that the map has given it, on its WaypointPath. If it goes to and fro, one hears it start back at the far end.
class ObstacleMovingPathParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;
    void OnHit() override { pauseDuration = 1.5f; }

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    std::shared_ptr<engine::Sequence> pathTween;  // never plays by itself
    float elapsed = 0;
    float lap = 0;            // seconds there and back; 0: it makes no sound
    float pauseDuration = 0;  // left of it
};

}  // namespace pimlo
