#include "core/extensions/TransformExtensions.h"
#include "engine/physics/Collider.h"

namespace pimlo {

using engine::SphereCollider;
using engine::Vec3;

Vec3 GetCenterPosition(engine::SceneObject& object) {
    if (auto* ball = object.Get<SphereCollider>()) return object.Position() + ball->Centre();
    if (auto* box = object.Get<engine::BoxCollider>()) return object.Position() + box->Centre();
    return object.Position();
}

void AddCenterX(SphereCollider& collider, float n) { collider.SetCentre(collider.Centre() + Vec3(n, 0, 0)); }
void AddCenterY(SphereCollider& collider, float n) { collider.SetCentre(collider.Centre() + Vec3(0, n, 0)); }
void AddCenterZ(SphereCollider& collider, float n) { collider.SetCentre(collider.Centre() + Vec3(0, 0, n)); }

}  // namespace pimlo
