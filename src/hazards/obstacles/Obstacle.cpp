#include "hazards/obstacles/Obstacle.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "data/pools/ObjectPool.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(Obstacle) {
    Field("tid", &Obstacle::tid);
    Field("gid", &Obstacle::gid);
    Field("isMoveable", &Obstacle::isMoveable);
    Field("movingType", &Obstacle::movingType);
    Field("movingAutoStart", &Obstacle::movingAutoStart);
    Field("crashType", &Obstacle::crashType);
    Field("isBulletTarget", &Obstacle::isBulletTarget);
    Field("behaviours", &Obstacle::behaviours);
    Field("health", &Obstacle::health);
    Field("destroyAfterCrash", &Obstacle::destroyAfterCrash);
    Field("pressable", &Obstacle::pressable);
    Field("autoActiveTime", &Obstacle::autoActiveTime);
    Field("gravity", &Obstacle::gravity);
    Field("useCameraShake", &Obstacle::useCameraShake);
    Field("isFeverTarget", &Obstacle::isFeverTarget);
    Field("isGiantTarget", &Obstacle::isGiantTarget);
    Field("isShieldTarget", &Obstacle::isShieldTarget);
    Field("gfxHit", &Obstacle::gfxHit);
    Field("hitAnimation", &Obstacle::hitAnimation);
    Field("idleAnimation", &Obstacle::idleAnimation);
    Field("crashAnimation", &Obstacle::crashAnimation);
}

void Obstacle::Awake() {
    static int count = 0;
    uid = count++;
    compCollider = Owner().Get<engine::Collider>();
    for (auto& behaviour : behaviours) behaviour->Init();
    G::DispatchEvent(EventCreator::InitObstacle(this, nullptr));
}

engine::Vec3 Obstacle::Position() const { return Owner().Position(); }
int Obstacle::DirIdx() const { return ToDirIndex(Owner().Rotation()); }
bool Obstacle::IsColliderEnabled() const { return compCollider && compCollider->IsEnabled(); }
bool Obstacle::HasDamageBehaviour() const {
    return std::ranges::any_of(behaviours, [](const auto& behaviour) {
        const auto type = behaviour->effectType;
        return behaviour->active && (type == TYPE_OBSTACLE_EFFECT::damage || type == TYPE_OBSTACLE_EFFECT::death);
    });
}

void Obstacle::LazyStart() {
    if (isMoveable) LazyStartMoving();
}
void Obstacle::OnSignTriggerEnter(TYPE_OBSTACLE_SIGN, NpcSignBase&) {}

void Obstacle::DestroyAll() {
    if (inside) Leave(*inside);
    ObjectPool::Recycle(Owner());
}
void Obstacle::UsePool() {}
void Obstacle::SetProjectileParent(IProjectileParent*) {}
void Obstacle::InitMinion() {}

}  // namespace pimlo
