#pragma once
#include <memory>
#include <string>
#include <vector>
#include "engine/base/Callback.h"
#include "engine/math/Bounds.h"
#include "engine/math/Colour.h"
#include "engine/scene/Component.h"
#include "engine/scene/Moved.h"

namespace engine {

class Material;
class Mesh;
class SwarmRenderer;

/// Shows a mesh where its object stands.
class MeshRenderer : public Component {
    struct Description;

public:
    const std::shared_ptr<const Mesh>& GetMesh() const { return mesh; }
    void SetMesh(std::shared_ptr<const Mesh> mesh);

    Material& SharedMaterial() const;
    void SetSharedMaterial(Material& material);
    /// A copy for this renderer alone, put on it at once. It belongs to the asker.
    std::unique_ptr<Material> OwnMaterial();

    /// Whose colours it wears; empty: those of the current world.
    const std::string& World() const { return world; }
    void SetWorld(std::string name);

    Bounds WorldBounds() const;
    /// Did any camera see it in the last frame?
    bool IsVisible() const { return visible; }
    /// Told once per change, between the frame's steps.
    Event<bool> visibilityChanged;

    bool castsShadow = true;
    bool shadesGround = true;  // while it stands still, takes light from what lies below it
    bool staysFine = false;    // drawn in full however small it is, and at every quality
    bool isTrifle = false;     // such as grass: the plainest pictures do without

protected:
    void OnEnable() override;
    void OnDisable() override;
    virtual const SwarmRenderer* AsSwarm() const { return nullptr; }

private:
    friend class Visuals;
    std::shared_ptr<const Mesh> mesh;
    Ref<Material> material;
    std::string world;
    Follower follower;
    bool visible = false;
};

/// Whoever the player looks at all the time: everything below the object stays fine.
class StaysFine : public Component {
    struct Description;

protected:
    void Start() override;
};

/// Shows its mesh many times, such as dust behind wheels. Whoever owns it moves the copies.
class SwarmRenderer : public MeshRenderer {
    struct Description;

public:
    struct Copy {
        Vec3 at;  // in the world
        float size;
        Quat turn;
        Colour colour;  // where the material fades, alpha counts
    };
    std::vector<Copy> copies;
    bool IsUpright() const;  // none of them is turned

protected:
    const SwarmRenderer* AsSwarm() const override { return this; }
};

}  // namespace engine
