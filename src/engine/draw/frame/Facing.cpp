#include "engine/draw/frame/Facing.h"
#include <algorithm>
#include <cmath>
#include "engine/draw/MeshData.h"

namespace engine {

// The sphere is divided into belts, given by the sines of their edges. Those between the poles have `around` sectors each. One belt covers
// all heights from which the game looks at its tracks.
constexpr float edges[] = {-1, -0.93f, -0.75f, -0.3f, 0.3f, 0.75f, 0.93f, 1};
constexpr int belts = int(std::size(edges)) - 1, around = 16;
static_assert(Facing::count == 3 + (belts - 2) * around);

std::uint8_t Facing::Of(Vec3 way) {
    const float height = way.y / glm::length(way);
    if (!(height >= edges[1])) return 1;
    if (height >= edges[belts - 1]) return 2;
    int belt = 1;
    while (height >= edges[belt + 1]) belt++;
    // Rounded, so that axes and diagonals are in the middle of sectors: most models are aligned with the world and seen from a corner.
    const float turn = std::atan2(way.z, way.x) / (2 * pi) + 1;
    return std::uint8_t(3 + (belt - 1) * around + int(turn * around + 0.5f) % around);
}

namespace {

/// A sector of viewing directions.
struct Field {
    float low, high;     // angles above the horizon, in radians
    float middle, half;  // angle around the vertical axis, and half the width

    explicit Field(std::uint8_t facing) : middle(0), half(pi) {
        const int belt = facing == 1 ? 0 : facing == 2 ? belts - 1 : (facing - 3) / around + 1;
        low = std::asin(edges[belt]), high = std::asin(edges[belt + 1]);
        if (facing < 3) return;
        half = pi / around;
        middle = 2 * float((facing - 3) % around) * half;
    }

    /// The cosine of the smallest angle between the normal and any direction in the sector, times the length of the normal.
    float Nearness(Vec3 normal) const {
        const float off = std::abs(std::remainder(std::atan2(normal.z, normal.x) - middle, 2 * pi));
        const float level = std::hypot(normal.x, normal.z) * std::cos(std::max(0.0f, off - half));
        const float best = std::clamp(std::atan2(normal.y, level), low, high);
        const auto at = [&](float angle) { return level * std::cos(angle) + normal.y * std::sin(angle); };
        return std::max({at(best), at(low), at(high)});
    }
};

}  // namespace

std::vector<std::uint32_t> Facing::TrianglesSeen(const MeshData& mesh, std::uint8_t facing) {
    if (facing == all) return mesh.triangles;
    const Field field(facing);
    static std::vector<std::uint32_t> seen;  // keeps its memory; the caller gets a copy without spare capacity
    seen.clear();
    for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
        const std::uint32_t* corners = &mesh.triangles[i];
        const Vec3 a = mesh.corners[corners[0]].at, b = mesh.corners[corners[1]].at, c = mesh.corners[corners[2]].at;
        const Vec3 normal = glm::cross(b - a, c - a);
        if (field.Nearness(normal) > -largest * glm::length(normal)) seen.insert(seen.end(), corners, corners + 3);
    }
    return seen;
}

}  // namespace engine
