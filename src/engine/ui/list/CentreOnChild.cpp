/*
 * Finds the ScrollView above and springs it so that one child of this object comes to the middle
 * of its window. The end of a drag leads to Recentre, which measures the active children and hands
 * the nearest to CentreOn.
 */
#include "engine/ui/list/CentreOnChild.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/list/ScrollView.h"

namespace engine {

DESCRIBE(CentreOnChild) {}

void CentreOnChild::Start() {
    list = Owner().GetAbove<ScrollView>();
    if (list) list->onDragEnd.Add(this, &CentreOnChild::Recentre);
}

void CentreOnChild::OnDestroy() {
    if (list) list->onDragEnd.Remove({this, &CentreOnChild::Recentre});
}

/// How far the list has to move for it, in the units of the list's parent.
Vec2 CentreOnChild::WayToCentre(SceneObject& child) const {
    std::array<Vec3, 4> corners = list->Owner().GetOrAdd<UiPanel>().ClipCorners();
    Vec3 centre = (corners[0] + corners[2]) * 0.5f;
    SceneObject& content = list->Owner();
    // Both points are taken in the content's own space; its local scale turns their difference
    // into units of its parent, in which SpringTo expects a position.
    Vec2 way = Vec2(content.ToLocal(centre) - content.ToLocal(child.Position())) * Vec2(content.LocalScale());
    return {list->CanMoveHorizontally() ? way.x : 0, list->CanMoveVertically() ? way.y : 0};
}

void CentreOnChild::CentreOn(SceneObject& child) {
    if (!list) list = Owner().GetAbove<ScrollView>();
    if (!list) return;
    centred = &child;
    list->SpringTo(Vec2(list->Owner().LocalPosition()) + WayToCentre(child), 8);
    onCentre(child);
}

void CentreOnChild::Recentre() {
    SceneObject* nearest = nullptr;
    float best = 0;
    // A child whose way to the centre equals this rest is exactly where coasting would end.
    const Vec2 rest = list ? list->RestOfWay() : Vec2(0);
    for (SceneObject& child : Owner().Children()) {
        if (!child.IsActive() || !list) continue;
        float away = glm::distance(WayToCentre(child), rest);
        if (!nearest || away < best) nearest = &child, best = away;
    }
    if (nearest) CentreOn(*nearest);
}

}  // namespace engine
