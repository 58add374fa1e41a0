#pragma once
#include <glm/mat3x3.hpp>
#include <optional>
#include "engine/math/Bounds.h"

namespace engine {

/// A convex solid in world space. Most functions below only need the gap between a point and its surface.
struct Shape {
    enum Kind : unsigned char {
        box,
        ball,
        ramp,      // a box whose upper edge at +z is lowered, so that it rises towards its own -z
        capsule,   // always upright, even if its object is tilted
        triangle,  // one face of a mesh
    };
    Kind kind = box;
    Vec3 centre{0};
    glm::mat3 axes{1};  // its x, y and z axes in the world; for a triangle, its corners relative to `centre`
    Vec3 half{0.5f};    // half the size along its own axes; for a capsule, only y, without the round ends
    float radius = 0;   // ball and capsule
    float low = 0;      // height of a ramp's lowered edge, in its own space

    Bounds WorldBounds() const;
};

/// The distance from a surface, negative inside, and the direction that leads out.
struct Gap {
    float distance;
    Vec3 normal;
};

/// A character that moves: an upright capsule, given by the centre of its lower ball.
struct Walker {
    Vec3 foot{0};
    float height = 0;  // of the upper ball's centre above `foot`
    float radius = 0;

    Bounds WorldBounds() const { return {foot - radius, foot + Vec3(0, height, 0) + radius}; }
};

/// Where something that moves first touches a surface.
struct Impact {
    float way;  // how far the move was free: a length for rays, a fraction for sweeps
    Vec3 normal;
};

Gap GapTo(const Shape& shape, Vec3 point);
Gap GapTo(const Shape& shape, const Walker& walker);
bool Overlap(const Shape& a, const Shape& b);

/// Returns nullopt for a walker that moves along the surface or away from it, even if it touches.
std::optional<Impact> Sweep(const Walker& walker, Vec3 move, const Shape& shape);
/// Returns nullopt if the ray starts inside the shape or on its surface.
std::optional<Impact> CastRay(Vec3 from, Vec3 direction, float length, const Shape& shape);

}  // namespace engine
