/*
 * Enabled shadows register in a shared list, and Fall() works out each one's disc afresh from a
 * ray cast straight down from its object.
 */
#include "engine/draw/BlobShadow.h"
#include <algorithm>
#include "engine/physics/Physics.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(BlobShadow) { FIELDS(size, far); }
DESCRIBE(ShadowReceiver) {}

static std::vector<BlobShadow*> active;

void BlobShadow::OnEnable() { active.push_back(this); }
void BlobShadow::OnDisable() { std::erase(active, this); }
const std::vector<BlobShadow*>& BlobShadow::Active() { return active; }

std::optional<gl::Blobs::Disc> BlobShadow::Fall() const {
    constexpr float darkest = 0.42f, gone = 6;  // in blocks above the ground: from here on, the shadow is invisible
    Vec3 from = Owner().Position();
    if (far == 0) return gl::Blobs::Disc{from, size / 2, up3, darkest};
    static const std::uint32_t road = Layers::Mask("RoadAndCollider");
    RayHit hit = Physics::Ray(from, -up3, far, road);
    // Ground steeper than a normal of y = 0.2 gets no shadow, and beyond `gone` the darkness below
    // would turn negative.
    if (!hit || hit.distance > gone || hit.normal.y < 0.2f) return {};
    // Fades linearly: 3 blocks up it is 0.42 * (1 - 3 / 6) = 0.21.
    return gl::Blobs::Disc{hit.point, size / 2, hit.normal, darkest * (1 - hit.distance / gone)};
}

}  // namespace engine
