#pragma once
#include <memory>
#include "engine/base/Object.h"
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class NpcSignBase;
class Obstacle;
enum class TYPE_OBSTACLE_MOVING;
enum class TYPE_OBSTACLE_SIGN;

/// How an obstacle moves: one class for each style.
class ObstacleMovingParam : public engine::Object {
public:
    static std::unique_ptr<ObstacleMovingParam> Create(Obstacle& obs, TYPE_OBSTACLE_MOVING type);

    explicit ObstacleMovingParam(Obstacle& obs) : obs(obs) {}
    ~ObstacleMovingParam() override = default;
    void Init();       // at its creation, and when it is back from its pool
    void LazyStart();  // once
    void Update(float seconds);

    virtual void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN, NpcSignBase&) {}
    virtual void OnHit() {}       // it has met the car, or a bullet
    virtual void OnRepelled() {}  // the car was stronger

protected:
    virtual void Start() = 0;  // from where it stands now
    virtual void Move(float seconds) = 0;
    void Accelerate(float seconds);
    engine::SceneObject* FindTarget() const;  // whom it is to follow, if there is anybody

    Obstacle& obs;
    float speed = 0;  // blocks per second
    bool started = false;
};

}  // namespace pimlo
