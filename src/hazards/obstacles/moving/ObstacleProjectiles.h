#pragma once
#include "engine/base/Object.h"
#include "hazards/obstacles/moving/ObstacleMovingParam.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

// Movement of projectiles. They fly until they hit something or their lifetime ends (autoDestroyAfterSecond).

/// Flies straight ahead.
class ObstacleMovingStraightParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    engine::Vec3 dir{0};
};

/// Flies like a thrown ball.
class ObstacleMovingCurvedParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    engine::Vec3 velocity{0};
};

/// Pursues the car.
class ObstacleMovingTargetParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    engine::Ref<engine::SceneObject> target;
};

}  // namespace pimlo
