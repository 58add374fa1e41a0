#pragma once
#include <string>
#include <vector>
#include "engine/scene/SceneObject.h"

namespace engine {
class SphereCollider;
}  // namespace engine

namespace pimlo {

// Setters for one axis of an object's position, scale or rotation (Euler angles in degrees).

inline engine::Vec3 WithAxis(engine::Vec3 v, int axis, float n) {
    v[axis] = n;
    return v;
}

// clang-format off
inline void SetPositionX(engine::SceneObject& object, float n) { object.SetPosition(WithAxis(object.Position(), 0, n)); }
inline void SetPositionY(engine::SceneObject& object, float n) { object.SetPosition(WithAxis(object.Position(), 1, n)); }
inline void SetPositionZ(engine::SceneObject& object, float n) { object.SetPosition(WithAxis(object.Position(), 2, n)); }
inline void AddPositionX(engine::SceneObject& object, float n) { object.SetPosition(object.Position() + engine::Vec3(n, 0, 0)); }
inline void AddPositionY(engine::SceneObject& object, float n) { object.SetPosition(object.Position() + engine::Vec3(0, n, 0)); }
inline void AddPositionZ(engine::SceneObject& object, float n) { object.SetPosition(object.Position() + engine::Vec3(0, 0, n)); }

inline void SetLocalPositionX(engine::SceneObject& object, float n) { object.SetLocalPosition(WithAxis(object.LocalPosition(), 0, n)); }
inline void SetLocalPositionY(engine::SceneObject& object, float n) { object.SetLocalPosition(WithAxis(object.LocalPosition(), 1, n)); }
inline void SetLocalPositionZ(engine::SceneObject& object, float n) { object.SetLocalPosition(WithAxis(object.LocalPosition(), 2, n)); }
inline void AddLocalPositionX(engine::SceneObject& object, float n) { object.SetLocalPosition(object.LocalPosition() + engine::Vec3(n, 0, 0)); }
inline void AddLocalPositionY(engine::SceneObject& object, float n) { object.SetLocalPosition(object.LocalPosition() + engine::Vec3(0, n, 0)); }
inline void AddLocalPositionZ(engine::SceneObject& object, float n) { object.SetLocalPosition(object.LocalPosition() + engine::Vec3(0, 0, n)); }

inline void SetLocalScaleX(engine::SceneObject& object, float n) { object.SetLocalScale(WithAxis(object.LocalScale(), 0, n)); }
inline void SetLocalScaleY(engine::SceneObject& object, float n) { object.SetLocalScale(WithAxis(object.LocalScale(), 1, n)); }
inline void SetLocalScaleZ(engine::SceneObject& object, float n) { object.SetLocalScale(WithAxis(object.LocalScale(), 2, n)); }
inline void AddLocalScaleX(engine::SceneObject& object, float n) { object.SetLocalScale(object.LocalScale() + engine::Vec3(n, 0, 0)); }
inline void AddLocalScaleY(engine::SceneObject& object, float n) { object.SetLocalScale(object.LocalScale() + engine::Vec3(0, n, 0)); }
inline void AddLocalScaleZ(engine::SceneObject& object, float n) { object.SetLocalScale(object.LocalScale() + engine::Vec3(0, 0, n)); }

inline void SetRotationX(engine::SceneObject& object, float n) { object.SetEuler(WithAxis(object.Euler(), 0, n)); }
inline void SetRotationY(engine::SceneObject& object, float n) { object.SetEuler(WithAxis(object.Euler(), 1, n)); }
inline void SetRotationZ(engine::SceneObject& object, float n) { object.SetEuler(WithAxis(object.Euler(), 2, n)); }
// clang-format on

/// Restarts everything on the object that plays automatically when it is activated.
inline void ShowAnew(engine::SceneObject& object) {
    object.SetActive(false);
    object.SetActive(true);
}

/// Names of all clips of the object's Animation; empty if it has none.
std::vector<std::string> GetAnimationNames(engine::SceneObject& object);

/// Gives every object at or below the target that has a collider a kinematic RigidBody, unless it has a body already.
struct PhysicsUtil {
    static void CheckRigidBody(engine::SceneObject& target);
};

/// The object's position plus the centre of its sphere collider, or else of its box collider. Ignores the object's rotation and scale.
engine::Vec3 GetCenterPosition(engine::SceneObject& object);

// The same setters for the centre of a collider.
template <class C>
void SetCenterX(C& collider, float n) {
    collider.SetCentre(WithAxis(collider.Centre(), 0, n));
}
template <class C>
void SetCenterY(C& collider, float n) {
    collider.SetCentre(WithAxis(collider.Centre(), 1, n));
}
template <class C>
void SetCenterZ(C& collider, float n) {
    collider.SetCentre(WithAxis(collider.Centre(), 2, n));
}
void AddCenterX(engine::SphereCollider& collider, float n);
void AddCenterY(engine::SphereCollider& collider, float n);
void AddCenterZ(engine::SphereCollider& collider, float n);
/// Sets x and y only.
template <class C>
void SetCenter(C& collider, engine::Vec3 centre) {
    collider.SetCentre({centre.x, centre.y, collider.Centre().z});
}

}  // namespace pimlo
