#include "hazards/bosses/BossControl.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "hazards/obstacles/Obstacle.h"

namespace pimlo {

DESCRIBE(BossControl) { FIELDS(projectile, projectileLimit); }

void BossControl::InitPool(engine::Template& to) { projectile = &to; }
void BossControl::LazyStart() {}
void BossControl::OnCrash(CarControl& car, int damage) {
    if (Obstacle* body = Body()) body->ProcHit(car, damage);
}

Obstacle* BossControl::Body() const { return Owner().GetBelow<Obstacle>(true); }

int BossControl::Health() const {
    const Obstacle* body = Body();
    return body ? body->health : 0;
}

engine::Vec3 BossControl::Top() const {
    const auto* ball = Owner().Get<engine::SphereCollider>();
    return Owner().Position() + (ball ? ball->Centre() + engine::up3 * ball->Radius() : engine::Vec3(0));
}

}  // namespace pimlo
