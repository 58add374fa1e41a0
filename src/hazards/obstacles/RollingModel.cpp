#include "hazards/obstacles/RollingModel.h"
#include <algorithm>
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(RollingModel) { FIELDS(radius); }

void RollingModel::OnEnable() { last = Owner().Position(); }

void RollingModel::Start() {
    for (engine::MeshRenderer* part : Owner().GetAllBelow<engine::MeshRenderer>(true)) {
        parts.push_back(part);
        part->visibilityChanged.Add(this, &RollingModel::OnVisibilityChanged);
    }
}

bool RollingModel::IsSeen() const {
    return std::ranges::any_of(parts, [](const auto& part) { return part && part->IsVisible(); });
}

void RollingModel::LateUpdate() {
    if (!IsSeen()) return Rest();
    const engine::Vec3 now = Owner().Position(), way = now - last;
    last = now;
    const float back = glm::dot(way, Owner().Parent()->Forward());  // models face away from it
    if (back != 0) Owner().Turn({engine::ToDegrees(back / radius), 0, 0});
}

}  // namespace pimlo
