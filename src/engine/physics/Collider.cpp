/*
 * Makes world-space shapes from the settings of colliders and the transforms of their objects, and
 * keeps the collision space informed. Enabling adds a collider, disabling removes it, and setters
 * call Changed, upon which the space asks for the shape again.
 */
#include "engine/physics/Collider.h"
#include <glm/gtc/quaternion.hpp>
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/physics/CollisionSpace.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(Collider) { Field("trigger", &Collider::isTrigger); }

DESCRIBE(BoxCollider) { FIELDS(centre, size); }

DESCRIBE(SphereCollider) { FIELDS(centre, radius); }

DESCRIBE(RampCollider) { FIELDS(drop); }

DESCRIBE(MeshCollider) {}

DESCRIBE(RigidBody) { Field("kinematic", &RigidBody::isKinematic); }

// Has to run before OnEnable, because CollisionSpace::Add compares this step with the current one.
void Collider::Awake() { madeIn = collisionSpace.Step(); }
void Collider::OnEnable() { collisionSpace.Add(*this); }
void Collider::OnDisable() { collisionSpace.Remove(*this); }
void Collider::Changed() { collisionSpace.Changed(*this); }

void Collider::SetTrigger(bool on) {
    isTrigger = on;
    Changed();
}

// The axes hold only the rotation; callers put the scale into the half size or radius.
static Shape ShapeOn(const SceneObject& object, Vec3 centre) {
    Shape shape;
    shape.centre = object.ToWorld(centre);
    shape.axes = glm::mat3_cast(object.Rotation());
    return shape;
}

Shape BoxCollider::MakeShape() const {
    Shape shape = ShapeOn(Owner(), centre);
    // A mirrored object has a negative scale, but half sizes must not be: scale -2 and size 3 give
    // 3.
    shape.half = glm::abs(Owner().WorldScale() * size) * 0.5f;
    return shape;
}

Shape SphereCollider::MakeShape() const {
    Shape shape = ShapeOn(Owner(), centre);
    const Vec3 scale = glm::abs(Owner().WorldScale());
    shape.kind = Shape::ball;
    // A ball stays round under an uneven scale and takes the largest: radius 0.5 with scale (1, 2,
    // 1) becomes 1.
    shape.radius = radius * std::max({scale.x, scale.y, scale.z});
    return shape;
}

Shape RampCollider::MakeShape() const {
    Shape shape = BoxCollider::MakeShape();
    shape.kind = Shape::ramp;
    // Height of the lowered edge relative to the centre, at the lowest the bottom. With a half
    // height of 0.5, a drop of 0.25 gives 0.25, and drops of 1 or 3 both give -0.5.
    shape.low = std::max(shape.half.y - drop * std::abs(Owner().WorldScale().y), -shape.half.y);
    return shape;
}

void MeshCollider::OnEnable() {
    MeshRenderer* const renderer = Owner().Get<MeshRenderer>();
    // The mesh is kept from then on, so a later change of the renderer's mesh does not reach the
    // collider.
    if (!mesh && renderer) mesh = renderer->GetMesh();
    Collider::OnEnable();
}

void MeshCollider::SetMesh(std::shared_ptr<const Mesh> to) {
    mesh = std::move(to);
    Changed();
}

Shape MeshCollider::MakeShape() const {
    const Bounds bounds = mesh ? mesh->LocalBounds() : Bounds{};
    Shape shape = ShapeOn(Owner(), bounds.Centre());
    shape.half = glm::abs(Owner().WorldScale() * bounds.Size()) * 0.5f;
    return shape;
}

/// The coarse mesh is good enough, since nobody notices a bevel.
void MeshCollider::MakeFaces(std::vector<Shape>& faces) const {
    faces.clear();
    if (!mesh) return;
    const MeshData& data = mesh->Coarse();
    for (std::size_t i = 0; i + 2 < data.triangles.size(); i += 3) {
        Shape& face = faces.emplace_back();
        face.kind = Shape::triangle;
        // A triangle is stored as its first corner and the offsets of all three from it, so
        // axes[0] is zero.
        face.centre = Owner().ToWorld(data.corners[data.triangles[i]].at);
        for (int corner = 0; corner < 3; ++corner) {
            face.axes[corner] = Owner().ToWorld(data.corners[data.triangles[i + corner]].at) - face.centre;
        }
    }
}

}  // namespace engine
