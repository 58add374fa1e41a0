#pragma once
#include "engine/base/Object.h"
#include "hazards/obstacles/moving/ObstacleMovingParam.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

// The ways of things that fly. They stop only when they are hit, or have lived long enough.

/// Straight on.
class ObstacleMovingStraightParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    engine::Vec3 dir{0};
};

/// As a ball that was thrown.
class ObstacleMovingCurvedParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    engine::Vec3 velocity{0};
};

/// After the car, wherever that goes.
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
