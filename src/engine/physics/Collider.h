#pragma once
#include <memory>
#include <vector>
#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"
#include "engine/scene/Moved.h"

namespace engine {

class Mesh;

/// Base of all colliders. A collider is solid, or a trigger, which only reports what is inside it. Place and size are in the object's own
/// space; changes take effect at once. Ids of colliders are never reused, so they can be kept as keys.
class Collider : public Component {
    struct Description;

public:
    bool IsTrigger() const { return isTrigger; }
    void SetTrigger(bool on);
    /// Also valid while the collider is disabled.
    Bounds WorldBounds() const { return MakeShape().WorldBounds(); }
    virtual Shape MakeShape() const = 0;
    /// Mesh colliders return their triangles here, and the box around them as their shape.
    virtual void MakeFaces(std::vector<Shape>&) const {}

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Changed();  // to be called after every change except a move of the object

private:
    friend class CollisionSpace;
    Follower follower;
    std::uint32_t madeIn = 0;  // the contact step in which it was created
    bool isTrigger = false;
};

/// Marks an object with colliders as a body of its own. It does not change how that body behaves: nothing here falls or is pushed.
class RigidBody : public Component {
    struct Description;

public:
    bool isKinematic = false;
};

class BoxCollider : public Collider {
    struct Description;

public:
    Vec3 Centre() const { return centre; }
    Vec3 Size() const { return size; }
    void SetCentre(Vec3 to) { centre = to, Changed(); }
    void SetSize(Vec3 to) { size = to, Changed(); }
    Shape MakeShape() const override;

private:
    Vec3 centre{0}, size{1};
};

class SphereCollider : public Collider {
    struct Description;

public:
    Vec3 Centre() const { return centre; }
    float Radius() const { return radius; }
    void SetCentre(Vec3 to) { centre = to, Changed(); }
    void SetRadius(float to) { radius = to, Changed(); }
    Shape MakeShape() const override;

private:
    Vec3 centre{0};
    float radius = 0.5f;
};

/// A box whose upper edge at +z is lowered, so that a car driving towards -z goes up.
class RampCollider : public BoxCollider {
    struct Description;

public:
    float Drop() const { return drop; }
    void SetDrop(float to) { drop = to, Changed(); }
    Shape MakeShape() const override;

private:
    float drop = 1;  // how far the edge lies below the top
};

/// The surface of a mesh. If none is set, that of the MeshRenderer on the same object.
class MeshCollider : public Collider {
    struct Description;

public:
    const std::shared_ptr<const Mesh>& GetMesh() const { return mesh; }
    void SetMesh(std::shared_ptr<const Mesh> to);
    Shape MakeShape() const override;
    void MakeFaces(std::vector<Shape>& faces) const override;

protected:
    void OnEnable() override;

private:
    std::shared_ptr<const Mesh> mesh;
};

}  // namespace engine
