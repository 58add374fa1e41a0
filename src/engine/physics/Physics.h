#pragma once
#include <cstdint>
#include "engine/math/Math.h"

namespace engine {

class Collider;
class SceneObject;

/// What a ray met first; reads as false if nothing.
struct RayHit {
    Collider* collider = nullptr;
    SceneObject* object = nullptr;  // the one that carries the collider
    Vec3 point{0}, normal{0};
    float distance = 0;
    explicit operator bool() const { return collider; }
};

class Physics {
public:
    static constexpr float endless = 10000;
    static std::uint32_t UsualLayers();  // all but "IgnoreRays"

    /// Meets every active collider, triggers and controllers too, but none that contains the ray's start, its surface included.
    /// Sees placements and switches as they are at the call. Nothing below the UI root is met.
    static RayHit Ray(Vec3 from, Vec3 direction, float length = endless, std::uint32_t layers = UsualLayers());

    /// Things in these two layers pass through each other and tell no contacts.
    static void IgnoreLayers(int layer, int otherLayer, bool ignore = true);
};

}  // namespace engine
