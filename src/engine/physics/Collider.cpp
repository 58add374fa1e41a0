#include "engine/physics/Collider.h"
#include <glm/gtc/quaternion.hpp>
#include "engine/physics/CollisionSpace.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(Collider) { Field("trigger", &Collider::isTrigger); }

DESCRIBE(BoxCollider) {
    Field("centre", &BoxCollider::centre);
    Field("size", &BoxCollider::size);
}

DESCRIBE(SphereCollider) {
    Field("centre", &SphereCollider::centre);
    Field("radius", &SphereCollider::radius);
}

DESCRIBE(RampCollider) { Field("drop", &RampCollider::drop); }

void Collider::OnEnable() { collisionSpace.Add(*this); }
void Collider::OnDisable() { collisionSpace.Remove(*this); }
void Collider::Changed() { collisionSpace.Changed(*this); }

void Collider::SetTrigger(bool on) {
    isTrigger = on;
    Changed();
}

static Shape ShapeOn(const SceneObject& object, Vec3 centre) {
    Shape shape;
    shape.centre = object.ToWorld(centre);
    shape.axes = glm::mat3_cast(object.Rotation());
    return shape;
}

Shape BoxCollider::MakeShape() const {
    Shape shape = ShapeOn(Owner(), centre);
    shape.half = glm::abs(Owner().WorldScale() * size) * 0.5f;
    return shape;
}

Shape SphereCollider::MakeShape() const {
    Shape shape = ShapeOn(Owner(), centre);
    const Vec3 scale = glm::abs(Owner().WorldScale());
    shape.kind = Shape::ball;
    shape.radius = radius * std::max({scale.x, scale.y, scale.z});
    return shape;
}

Shape RampCollider::MakeShape() const {
    Shape shape = BoxCollider::MakeShape();
    shape.kind = Shape::ramp;
    shape.low = std::max(shape.half.y - drop * std::abs(Owner().WorldScale().y), -shape.half.y);
    return shape;
}

}  // namespace engine
