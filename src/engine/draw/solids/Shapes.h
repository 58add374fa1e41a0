#pragma once
#include <cstdint>
#include <functional>
#include <vector>
#include "engine/math/Math.h"

/// The plain solids that every model is composed of.
namespace engine::solids {

/// A surface made of triangles, and how far any point is from it (below 0: inside).
struct Hull {
    struct Corner {
        Vec3 at, normal;
    };
    std::vector<Corner> corners;
    std::vector<std::uint32_t> triangles;
    std::function<float(Vec3)> distance;
};

/// A corner of an outline, rounded by an arc.
struct OutlinePoint {
    float x, y, rounding = 0;
};
using Outline = std::vector<OutlinePoint>;

/// How finely curves are cut: `steps` for a quarter turn of a bevel, `around` for a full circle.
struct Fineness {
    int steps = 2, around = 16;
    float longest = 1e9f;  // straight runs are cut into pieces no longer than this, so that baked shade has corners to live on
};

Hull Box(Vec3 size, float bevel, int steps, Vec3 cuts);
/// Narrows a hull from its top, downwards and ever faster, to this share at its foot.
void Taper(Hull& hull, float share);
/// `roundness` 1 gives an ellipsoid, less swells it towards a cylinder.
Hull Ball(Vec3 radii, float roundness, int around);
/// An outline, from the foot up, turned about the y axis.
Hull Lathe(const Outline& profile, Fineness fine);
/// An outline (counter-clockwise) in the xy plane, given a thickness along z.
Hull Extrusion(const Outline& outline, float thickness, float bevel, Fineness fine);
/// A round rod through points; `radius` is asked with the way done, 0 to 1.
Hull Tube(const std::vector<Vec3>& path, const std::function<float(float)>& radius, bool closed, Fineness fine);

}  // namespace engine::solids
