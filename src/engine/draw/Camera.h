#pragma once
#include <cstdint>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/math/Colour.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class RenderTarget;

/// One bit for each layer; templates name them: "Default,UI".
struct LayerMask {
    LayerMask(std::uint32_t bits = ~0u) : bits(bits) {}
    operator std::uint32_t() const { return bits; }
    std::uint32_t bits;
};

/// Looks along its object's +z. Screen positions are pixels from the bottom left, viewport positions run from 0 to 1;
/// z is the distance along the view.
class Camera : public Component {
    struct Description;

public:
    NAMED_ENUM_IN_CLASS(Clear, Sky, Plain, Depth, Nothing)

    static Camera* Main();                        // the active one tagged "MainCamera"
    static Camera* ForUi(int layer = -1);         // the UI camera that draws a layer; -1: any
    static const std::vector<Camera*>& Active();  // in the order in which they draw

    float fieldOfView = 60;  // from top to bottom, degrees
    bool orthographic = false;
    float orthographicSize = 5;  // half the height that it sees
    float near = 0.3f, far = 1000;
    int depth = 0;  // those with a smaller one draw earlier
    LayerMask layers;
    Clear clear = Clear::Sky;
    Colour background;
    Ref<RenderTarget> target;     // none: the screen
    bool isForPortraits = false;  // few models, seen closely: finely drawn at every quality

    /// Draws once, now, whether it is enabled or not.
    void Render();

    Vec2 PictureSize() const;  // in pixels
    Mat4 View() const;         // from the world into the camera's space
    Mat4 Projection() const;   // from there into OpenGL's cube

    Vec3 WorldToViewport(Vec3 point) const;
    Vec3 ViewportToWorld(Vec3 point) const;
    Vec3 WorldToScreen(Vec3 point) const;
    Vec3 ScreenToWorld(Vec3 point) const;
    struct Line {
        Vec3 from, direction;
    };
    Line RayThrough(Vec2 screenPoint) const;

    /// Stands below the UI root, and draws only what does.
    bool IsForUi() const;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine
