/*
 * Each LateUpdate converts `target` from the 3D world to the viewport and from there to the UI
 * camera's world, where the widget is put.
 */
#include "ui/widgets/UIFollowPos.h"
#include <cmath>
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(UIFollowPos) { FIELDS(above, cam3D, cam2D); }

void UIFollowPos::Awake() {
    if (!cam3D) cam3D = engine::Camera::Main();
    if (!cam2D) cam2D = engine::Camera::ForUi();
}

void UIFollowPos::LateUpdate() { Follow(); }

void UIFollowPos::Follow() {
    if (!cam3D || !cam2D) return;
    Owner().SetPosition(cam2D->ViewportToWorld(cam3D->WorldToViewport(target)));
    const engine::Vec3 at = Owner().LocalPosition();
    // `above` counts in local units, so it is added after the projection; flooring keeps whole
    // units.
    Owner().SetLocalPosition({std::floor(at.x), std::floor(at.y + above), 0});
}

}  // namespace pimlo
