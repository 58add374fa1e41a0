/*
 * Connects renderers with the shared `visuals`: they are added when enabled, removed when
 * disabled, and refreshed when their mesh or world changes. The rest settles materials, bounds and
 * detail flags.
 */
#include "engine/draw/MeshRenderer.h"
#include <algorithm>
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/frame/Visuals.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(MeshRenderer) { FIELDS(castsShadow, shadesGround, staysFine, isTrifle, world); }
DESCRIBE(StaysFine) {}
DESCRIBE(SwarmRenderer) {}

void MeshRenderer::SetMesh(std::shared_ptr<const Mesh> to) {
    mesh = std::move(to);
    visuals.Refresh(*this);
}

void MeshRenderer::SetWorld(std::string name) {
    world = std::move(name);
    visuals.Refresh(*this);
}

Material& MeshRenderer::SharedMaterial() const {
    Material* own = material.Get();
    return own ? *own : Material::Standard();
}
// Needs no refresh for drawing, because DrawList asks for the material in every build.
void MeshRenderer::SetSharedMaterial(Material& to) { material = &to; }

std::unique_ptr<Material> MeshRenderer::OwnMaterial() {
    auto copy = SharedMaterial().Copy();
    SetSharedMaterial(*copy);
    return copy;
}

Bounds MeshRenderer::WorldBounds() const {
    const Mat4& m = Owner().WorldMatrix();
    if (!mesh) return {Vec3(m[3]), Vec3(m[3])};
    Vec3 centre = TransformPoint(m, mesh->LocalBounds().Centre()), half = mesh->LocalBounds().Size() * 0.5f;
    // Adds up how far each turned and scaled axis reaches, which gives the smallest upright box
    // around the turned one. A cube with half size 1, turned by 45 degrees around y, reaches 0.71
    // + 0.71 = 1.41 along x.
    Vec3 reach = glm::abs(Vec3(m[0])) * half.x + glm::abs(Vec3(m[1])) * half.y + glm::abs(Vec3(m[2])) * half.z;
    return {centre - reach, centre + reach};
}

void StaysFine::Start() {
    // Reaches only the renderers that exist at this moment; those added later keep their own
    // setting.
    for (MeshRenderer* part : Owner().GetAllBelow<MeshRenderer>(true)) part->staysFine = true;
}

// Also true if there are no copies.
bool SwarmRenderer::IsUpright() const {
    return std::ranges::all_of(copies, [](const Copy& copy) { return copy.turn == noRotation; });
}

void MeshRenderer::OnEnable() { visuals.Add(*this); }
void MeshRenderer::OnDisable() { visuals.Remove(*this); }

}  // namespace engine
