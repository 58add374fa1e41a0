/*
 * Turns a model by the distance it moved along its parent's forward axis since the last frame
 * handled.
 */
#include "hazards/obstacles/RollingModel.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(RollingModel) { FIELDS(radius); }

void RollingModel::OnEnable() { last = Owner().Position(); }

void RollingModel::Start() { look = Owner().GetBelow<engine::MeshRenderer>(true); }

void RollingModel::LateUpdate() {
    if (look && !look->IsVisible()) return;
    const engine::Vec3 now = Owner().Position(), way = now - last;
    last = now;
    const float back = glm::dot(way, Owner().Parent()->Forward());  // way along the model's front, which is opposite to Forward()
    // Distance over radius gives radians: 0.3 moved at a radius of 0.3 is 1, about 57.3 degrees.
    if (back != 0) Owner().Turn({engine::ToDegrees(back / radius), 0, 0});
}

}  // namespace pimlo
