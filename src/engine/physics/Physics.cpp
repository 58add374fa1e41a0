/*
 * Answers ray queries by handing them to `collisionSpace` with a filter on layer bits, and turns
 * the result into a hit with point and object.
 */
#include "engine/physics/Physics.h"
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionSpace.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace engine {

std::uint32_t Physics::UsualLayers() { return ~Layers::Mask("IgnoreRays"); }

RayHit Physics::Ray(Vec3 from, Vec3 direction, float length, std::uint32_t layers) {
    // Ways along a unit direction are lengths, which `distance` and the calculation of the point
    // below rely on.
    direction = Normalised(direction);
    const auto admits = [layers](const Collider& collider) { return layers >> collider.Owner().Layer() & 1; };
    const auto hit = collisionSpace.CastRay(from, direction, length, admits);
    if (!hit) return {};
    return {hit.collider, &hit.collider->Owner(), from + direction * hit.way, hit.normal, hit.way};
}

void Physics::IgnoreLayers(int layer, int otherLayer, bool ignore) { collisionSpace.Ignore(layer, otherLayer, ignore); }

}  // namespace engine
