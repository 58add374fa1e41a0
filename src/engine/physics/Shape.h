#pragma once
#include <glm/mat3x3.hpp>
#include <optional>
#include "engine/math/Bounds.h"

namespace engine {

/// A convex solid, placed in the world. Everything else here needs nothing of it but the way from a point to its surface.
struct Shape {
    enum Kind : unsigned char {
        box,
        ball,
        ramp,      // a box whose upper edge at +z is lowered: it climbs towards its own -z
        capsule,   // always upright, whatever its object does
        triangle,  // one face of a mesh
    };
    Kind kind = box;
    Vec3 centre{0};
    glm::mat3 axes{1};  // own x, y and z in the world; of a triangle the corners, seen from the centre
    Vec3 half{0.5f};    // half the size along the own axes; of a capsule only y, without its round ends
    float radius = 0;   // ball and capsule
    float low = 0;      // own height of a ramp's lowered edge

    Bounds WorldBounds() const;
};

/// How far something stands off a surface, below 0 inside it, and which way leads out.
struct Gap {
    float distance;
    Vec3 normal;
};

/// What walks: an upright capsule over the centre of its lower ball.
struct Walker {
    Vec3 foot{0};
    float height = 0;  // of the upper ball's centre over the foot
    float radius = 0;

    Bounds WorldBounds() const { return {foot - radius, foot + Vec3(0, height, 0) + radius}; }
};

/// Where something that moves first touches a surface.
struct Impact {
    float way;  // how much of the move was free: a length for rays, a share for sweeps
    Vec3 normal;
};

Gap GapTo(const Shape& shape, Vec3 point);
Gap GapTo(const Shape& shape, const Walker& walker);
bool Overlap(const Shape& a, const Shape& b);

/// None for a walker that moves along the surface or away from it, even if it touches.
std::optional<Impact> Sweep(const Walker& walker, Vec3 move, const Shape& shape);
/// None when the ray starts inside the shape or on its surface.
std::optional<Impact> CastRay(Vec3 from, Vec3 direction, float length, const Shape& shape);

}  // namespace engine
