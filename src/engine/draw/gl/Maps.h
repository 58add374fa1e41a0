#pragma once
#include <vector>
#include "engine/draw/gl/Program.h"
#include "engine/math/Bounds.h"
#include "engine/math/Math.h"

namespace engine::gl {

/// A shadow map: what the sunlight reaches, as seen from the sun. Drawn in every frame.
class SunMap {
public:
    /// Aims the map at the ground that the camera sees, but not beyond `balls`, the bounding spheres of its models.
    void Aim(const Mat4& view, const Mat4& projection, Vec3 toSun, float ground, const std::vector<Vec4>& balls);
    void Begin(int size);
    void End();
    void Clear();
    unsigned Texture() const { return texture; }

    Mat4 intoMap{1};  // from the world into the map's clip space

private:
    unsigned frame = 0, texture = 0;
    int size = 0;
};

/// Shows how open the sky is above each place: a blurred map of the heights of everything that does not move, seen from above. Redrawn when
/// something changes or the camera has moved on.
class SkyMap {
public:
    static constexpr int size = 640;      // pixels
    static constexpr float across = 64;   // blocks
    static constexpr float heights = 12;  // blocks between the lowest and the highest height that it can hold
    /// Whether the map must be redrawn. If so, also centres it on `focus`. Unless `atOnce` is set, new `changes` (Visuals::StillChanges())
    /// wait up to half a second.
    bool Needs(Vec3 focus, std::uint32_t changes, double now, bool atOnce);
    void Begin();
    void End();  // blurs what was drawn since Begin()
    void Clear();
    unsigned Texture() const { return textures[0]; }

    Vec3 low{1e9f};  // its lowest x, y and z in the world

private:
    void Make();
    unsigned frames[2]{}, textures[2]{}, depth = 0;
    std::uint32_t changes = ~0u;
    double drawn = 0;  // real time of the last redraw
    Program blur;
};

}  // namespace engine::gl
