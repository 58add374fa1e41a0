#include "hazards/obstacles/Obstacle.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"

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
}

void Obstacle::Awake() {
    static int count = 0;
    uid = count++;
    compCollider = Owner().Get<engine::Collider>();
}

engine::Vec3 Obstacle::Position() const { return Owner().Position(); }
int Obstacle::DirIdx() const { return ToDirIndex(Owner().Rotation()); }
bool Obstacle::IsColliderEnabled() const { return compCollider && compCollider->IsEnabled(); }
bool Obstacle::HasDamageBehaviour() const { return false; }

void Obstacle::LazyStart() {}
void Obstacle::LazyStartMoving() {}
void Obstacle::OnSignTriggerEnter(TYPE_OBSTACLE_SIGN, NpcSignBase&) {}
void Obstacle::ProcHit(CarControl&, int) {}
void Obstacle::DestroyAll() { Owner().SetActive(false); }
void Obstacle::UsePool() {}
void Obstacle::SetProjectileParent(IProjectileParent*) {}
void Obstacle::InitMinion() {}

}  // namespace pimlo
