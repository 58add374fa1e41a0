#pragma once
#include <cstdint>
#include <functional>
#include <vector>
#include "engine/math/Math.h"

/// The plain solids that every model is composed of.
namespace engine::solids {

/// A surface made of triangles, and a function for the distance of any point from it (negative inside).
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

/// How finely curves are divided: `steps` for a quarter turn of a bevel, `around` for a full circle.
struct Fineness {
    int steps = 2, around = 16;
    float longest = 1e9f;  // longer straight edges are divided, because baked shade is stored in corners
};

Hull Box(Vec3 size, float bevel, int steps, Vec3 cuts);
/// Narrows a hull from its top down, increasingly fast, to `share` of its width at the foot.
void Taper(Hull& hull, float share);
/// `roundness` 1 gives an ellipsoid, smaller values come closer to a cylinder.
Hull Ball(Vec3 radii, float roundness, int around);
/// Turns an outline about the y axis. The outline goes from the foot up.
Hull Lathe(const Outline& profile, Fineness fine);
/// Gives a counter-clockwise outline in the xy plane a thickness along z.
Hull Extrusion(const Outline& outline, float thickness, float bevel, Fineness fine);
/// A round rod through points. `radius` is a function of the position along the path, 0 to 1.
Hull Tube(const std::vector<Vec3>& path, const std::function<float(float)>& radius, bool closed, Fineness fine);

}  // namespace engine::solids
