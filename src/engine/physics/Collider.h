#pragma once
#include <memory>
#include <vector>
#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"
#include "engine/scene/Moved.h"

namespace engine {

class Mesh;

/// A solid, or a trigger, which only tells who is in it. Place and size are in the object's own space; changes count at once.
/// Ids of colliders are never given twice, so registries may keep them for good.
class Collider : public Component {
    struct Description;

public:
    bool IsTrigger() const { return isTrigger; }
    void SetTrigger(bool on);
    /// Where it stands, also while it is disabled.
    Bounds WorldBounds() const { return MakeShape().WorldBounds(); }
    virtual Shape MakeShape() const = 0;
    /// A mesh gives its triangles, and as its shape the box around them.
    virtual void MakeFaces(std::vector<Shape>&) const {}

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Changed();  // in any other way than by its object's placement

private:
    friend class CollisionSpace;
    Follower follower;
    std::uint32_t madeIn = 0;  // contact step
    bool isTrigger = false;
};

/// Marks an object that has colliders as a body of its own. Nothing here falls or is pushed by itself, kinematic or not.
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

/// A box whose upper edge at +z is lowered: a car that drives towards -z climbs it.
class RampCollider : public BoxCollider {
    struct Description;

public:
    float Drop() const { return drop; }
    void SetDrop(float to) { drop = to, Changed(); }
    Shape MakeShape() const override;

private:
    float drop = 1;  // how far the edge lies below the top
};

/// The surface of a model: that of the renderer on its own object, unless it is given another one.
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
