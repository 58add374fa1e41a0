#pragma once
#include <cstdint>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/math/Colour.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class RenderTarget;

/// Looks along its object's +z. Screen positions are in pixels from the bottom left, viewport positions in 0..1. Their z is the distance
/// along the view direction.
class Camera : public Component {
    struct Description;

public:
    NAMED_ENUM_IN_CLASS(Clear, Sky, Plain, Depth, Nothing)

    static Camera* Main();                        // the active one tagged "MainCamera"
    static Camera* ForUi();                       // null if there is none
    static const std::vector<Camera*>& Active();  // in drawing order

    float fieldOfView = 60;  // vertical, in degrees
    bool orthographic = false;
    float orthographicSize = 5;  // half the visible height, in world units
    float near = 0.3f, far = 1000;
    int depth = 0;  // cameras with a smaller depth draw first
    Clear clear = Clear::Sky;
    Colour background;
    Ref<RenderTarget> target;     // null = the screen
    bool isForPortraits = false;  // in full detail and daylight, whatever the quality and the scene's light

    /// Draws one picture now, even if the camera is disabled.
    void Render();

    Vec2 PictureSize() const;  // in pixels
    Mat4 View() const;         // from world to camera space
    Mat4 Projection() const;   // from camera to clip space

    Vec3 WorldToViewport(Vec3 point) const;
    Vec3 ViewportToWorld(Vec3 point) const;
    Vec3 WorldToScreen(Vec3 point) const;
    Vec3 ScreenToWorld(Vec3 point) const;
    struct Line {
        Vec3 from, direction;
    };
    Line RayThrough(Vec2 screenPoint) const;

    /// True if the camera is below a UI root. Such cameras draw only what is below one, too.
    bool IsForUi() const;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine
