// The placement of scene objects. World placements are computed when needed and cached until the object or a parent moves.
#include "engine/scene/Moved.h"
#include "engine/scene/SceneObject.h"

namespace engine {

static constexpr Mat4 unmoved(1);

/// Marks the placement here and below as out of date. Below an outdated object, everything is outdated already.
void SceneObject::Moved() {
    if (stale) return;
    stale = true;
    NoteMove();
    children.ForAll([](SceneObject& child) { child.Moved(); });
}

void SceneObject::NoteMove() {
    for (Follower* follower = followers; follower; follower = follower->next) {
        if (!follower->noted) follower->list->Note(*follower);
    }
}

void SceneObject::Refresh() const {
    if (parent) {
        worldMatrix = MakeMatrix(parent->WorldMatrix(), localPosition, localRotation, localScale);
        worldRotation = parent->worldRotation * localRotation;
    } else {
        worldMatrix = MakeMatrix(localPosition, localRotation, localScale);
        worldRotation = localRotation;
    }
    stale = false;
}

void SceneObject::SetLocalPosition(const Vec3& position) {
    localPosition = position;
    Moved();
}
void SceneObject::SetLocalRotation(const Quat& rotation) {
    localRotation = Normalised(rotation);
    Moved();
}
void SceneObject::SetLocalScale(const Vec3& scale) {
    localScale = scale;
    Moved();
}
Vec3 SceneObject::LocalEuler() const { return ToEuler(localRotation); }
void SceneObject::SetLocalEuler(const Vec3& angles) {
    localRotation = FromEuler(angles);
    Moved();
}

Vec3 SceneObject::Euler() const { return ToEuler(Rotation()); }

Vec3 SceneObject::WorldScale() const {
    Vec3 scale = localScale;
    for (const SceneObject* above = parent; above; above = above->parent) scale *= above->localScale;
    return scale;
}

void SceneObject::SetPosition(const Vec3& position) { SetLocalPosition(parent ? parent->ToLocal(position) : position); }
void SceneObject::SetRotation(const Quat& rotation) {
    SetLocalRotation(parent ? glm::conjugate(parent->Rotation()) * Normalised(rotation) : rotation);
}
void SceneObject::SetEuler(const Vec3& angles) { SetRotation(FromEuler(angles)); }

void SceneObject::Place(const Vec3& position, const Quat& rotation) {
    SetRotation(rotation);
    SetPosition(position);
}

void SceneObject::Turn(Vec3 angles) { SetLocalRotation(localRotation * FromEuler(angles)); }
void SceneObject::TurnInWorld(Vec3 angles) { SetRotation(FromEuler(angles) * Rotation()); }
void SceneObject::LookAt(Vec3 point, Vec3 up) { SetRotation(LookAlong(point - Position(), up)); }

/// Skips the matrix inverse for an object that is neither moved, turned nor scaled, as most parents are.
Vec3 SceneObject::ToLocal(const Vec3& point) const {
    const Mat4& placement = WorldMatrix();
    return placement == unmoved ? point : TransformPoint(Inverse(placement), point);
}

}  // namespace engine
