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

/// Draws a mesh at the place of its object.
class MeshRenderer : public Component {
    struct Description;

public:
    const std::shared_ptr<const Mesh>& GetMesh() const { return mesh; }
    void SetMesh(std::shared_ptr<const Mesh> mesh);

    Material& SharedMaterial() const;
    void SetSharedMaterial(Material& material);
    /// Gives this renderer a copy of its material, which it shares with no other. The caller owns the copy.
    std::unique_ptr<Material> OwnMaterial();

    /// The world whose palette colours the model; empty = the current world.
    const std::string& World() const { return world; }
    void SetWorld(std::string name);

    Bounds WorldBounds() const;
    /// Whether any camera saw it in the last frame.
    bool IsVisible() const { return visible; }
    /// Called at the end of drawing, when the model has come into view or left it.
    Event<bool> visibilityChanged;

    bool castsShadow = true;
    bool shadesGround = true;  // while it does not move, darkens what is below it
    bool staysFine = false;    // always drawn in full detail, even if it is small or the quality is low
    bool isTrifle = false;     // decoration, such as grass: left out at a distance at the lowest quality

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

/// Keeps all models below its object in full detail. For what the player looks at all the time.
class StaysFine : public Component {
    struct Description;

protected:
    void Start() override;
};

/// Draws its mesh many times, such as dust behind wheels. The code that uses it fills and moves `copies`.
class SwarmRenderer : public MeshRenderer {
    struct Description;

public:
    struct Copy {
        Vec3 at;  // in world space
        float size;
        Quat turn;
        Colour colour;  // alpha only has an effect if the material's shader fades
    };
    std::vector<Copy> copies;
    bool IsUpright() const;  // no copy is rotated

protected:
    const SwarmRenderer* AsSwarm() const override { return this; }
};

}  // namespace engine
