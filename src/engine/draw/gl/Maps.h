#pragma once
#include <vector>
#include "engine/draw/gl/Program.h"
#include "engine/math/Bounds.h"
#include "engine/math/Math.h"

namespace engine::gl {

/// How far the sun's light reaches: what stands in it, as seen from there. Drawn in every frame.
class SunMap {
public:
    /// Looks at what the camera sees near the ground: at nothing beyond the balls around its models.
    void Aim(const Mat4& view, const Mat4& projection, Vec3 toSun, float ground, const std::vector<Vec4>& balls);
    void Begin(int size);
    void Clear();
    unsigned Texture() const { return texture; }

    Mat4 intoMap{1};

private:
    unsigned frame = 0, texture = 0;
    int size = 0;
};

/// How open the sky is: the heights of what stands still, seen from above and blurred. Drawn when that changes.
class SkyMap {
public:
    static constexpr int size = 640;
    static constexpr float across = 64;   // blocks
    static constexpr float heights = 12;  // from the lowest to the highest that it tells
    /// Must it be drawn anew? A change of what stands still may wait a little, unless it is wanted at once.
    bool Needs(Vec3 focus, std::uint32_t changes, double now, bool atOnce);
    void Begin();
    void End();  // blurs what was drawn
    void Clear();
    unsigned Texture() const { return textures[0]; }

    Vec3 low{1e9f};  // its corner, and its lowest height

private:
    void Make();
    unsigned frames[2]{}, textures[2]{}, depth = 0;
    std::uint32_t changes = ~0u;
    double drawn = 0;  // when
    Program blur;
};

}  // namespace engine::gl
