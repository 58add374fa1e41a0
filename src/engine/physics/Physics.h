#pragma once
#include <cstdint>
#include "engine/math/Math.h"

namespace engine {

class Collider;
class SceneObject;

/// The first thing that a ray has hit. Converts to false if there is none.
struct RayHit {
    Collider* collider = nullptr;
    SceneObject* object = nullptr;  // the object with the collider
    Vec3 point{0}, normal{0};
    float distance = 0;
    explicit operator bool() const { return collider; }
};

/// Ray casts and layer settings for the 3D world.
class Physics {
public:
    static constexpr float endless = 10000;
    static std::uint32_t UsualLayers();  // all except "IgnoreRays"

    /// Hits every active collider, triggers and character controllers included, except those that contain the start of the ray or touch it.
    /// Uses placements and activity at the time of the call. Ignores everything below the UI root.
    static RayHit Ray(Vec3 from, Vec3 direction, float length = endless, std::uint32_t layers = UsualLayers());

    /// Makes things in these two layers pass through each other without contacts.
    static void IgnoreLayers(int layer, int otherLayer, bool ignore = true);
};

}  // namespace engine
