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

/// Base of the ways in which an obstacle moves; one subclass for each TYPE_OBSTACLE_MOVING.
class ObstacleMovingParam : public engine::Object {
public:
    static std::unique_ptr<ObstacleMovingParam> Create(Obstacle& obs, TYPE_OBSTACLE_MOVING type);

    explicit ObstacleMovingParam(Obstacle& obs) : obs(obs) {}
    ~ObstacleMovingParam() override = default;
    void Init();       // called at creation, and on reuse from the pool
    void LazyStart();  // does nothing if it has started already
    void Update(float seconds);

    virtual void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN, NpcSignBase&) {}
    virtual void OnHit() {}       // called when the car or a bullet has hit the obstacle
    virtual void OnRepelled() {}  // called when the obstacle could not harm the car

protected:
    virtual void Start() = 0;  // begins at the obstacle's current position
    virtual void Move(float seconds) = 0;
    void Accelerate(float seconds);
    engine::SceneObject* FindTarget() const;  // the object to follow, or null

    Obstacle& obs;
    float speed = 0;  // blocks per second
    bool started = false;
};

}  // namespace pimlo
