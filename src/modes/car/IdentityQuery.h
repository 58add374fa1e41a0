#pragma once
#include <unordered_map>
#include "core/singletons/SingletonMB.h"

namespace engine {
class Collider;
}

namespace pimlo {

class BulletControlBase;
class CarActor;
class CarControl;
class Obstacle;
struct EGameEvent;

/// Finds the car, obstacle or bullet that a collider belongs to. They register by events.
class IdentityQuery : public SingletonMB2<IdentityQuery> {
    struct Description;
    template <class T>
    using ByCollider = std::unordered_map<engine::Id, engine::Ref<T>>;

public:
    void Init();

    CarActor* GetCarActor() const { return carActor.Get(); }
    bool IsCarActor(const engine::Collider& collider) const;
    // Null if no registered object has this collider.
    CarControl* GetCarControl(const engine::Collider& collider) const;
    Obstacle* GetObstacle(const engine::Collider& collider) const;
    BulletControlBase* GetBullet(const engine::Collider& collider) const;

    engine::Ref<CarActor> carActor;
    ByCollider<CarControl> cars;
    ByCollider<Obstacle> obstacles;
    ByCollider<BulletControlBase> bulletControls;

private:
    void OnCarInit(EGameEvent& e);
    void OnGhostInit(EGameEvent& e);
    void OnInitObstacle(EGameEvent& e);
    void OnCreateBullet(EGameEvent& e);
};

}  // namespace pimlo
