/*
 * Lists animation names, adds missing physics bodies, and finds or shifts collider centres.
 * Components are looked up by pointer and tested, so objects without them are valid input.
 */
#include "core/extensions/TransformExtensions.h"
#include "engine/motion/Animation.h"
#include "engine/physics/Collider.h"

namespace pimlo {

using engine::SphereCollider;
using engine::Vec3;

std::vector<std::string> GetAnimationNames(engine::SceneObject& object) {
    std::vector<std::string> names;
    auto* animation = object.Get<engine::Animation>();
    if (!animation) return names;
    // Builds strings of its own, so the result does not depend on the animation's lifetime.
    for (const auto& state : animation->States()) names.emplace_back(state->Name());
    return names;
}

void PhysicsUtil::CheckRigidBody(engine::SceneObject& target) {
    for (engine::Collider* collider : target.GetAllBelow<engine::Collider>()) {
        // An object with two colliders comes up twice, so the check is made for each one. Existing
        // bodies keep their settings, even if they are not kinematic.
        if (collider->Owner().Get<engine::RigidBody>()) continue;
        collider->Owner().Add<engine::RigidBody>().isKinematic = true;
    }
}

Vec3 GetCenterPosition(engine::SceneObject& object) {
    if (auto* ball = object.Get<SphereCollider>()) return object.Position() + ball->Centre();
    if (auto* box = object.Get<engine::BoxCollider>()) return object.Position() + box->Centre();
    // With neither kind of collider, the plain position is the centre.
    return object.Position();
}

void AddCenterX(SphereCollider& collider, float n) { collider.SetCentre(collider.Centre() + Vec3(n, 0, 0)); }
void AddCenterY(SphereCollider& collider, float n) { collider.SetCentre(collider.Centre() + Vec3(0, n, 0)); }
void AddCenterZ(SphereCollider& collider, float n) { collider.SetCentre(collider.Centre() + Vec3(0, 0, n)); }

}  // namespace pimlo
