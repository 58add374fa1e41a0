/*
 * Keeps the enabled cameras in one shared list and converts points between world, viewport and
 * screen. The screen conversions go through the viewport ones, which all rest on View() and
 * Projection(), so a change to either matrix reaches picking and drawing alike.
 */
#include "engine/draw/Camera.h"
#include <algorithm>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/matrix.hpp>
#include <vector>
#include "engine/draw/Renderer.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/draw/pictures/RenderTarget.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(Camera) { FIELDS(fieldOfView, orthographic, orthographicSize, near, far, depth, clear, background); }

static std::vector<Camera*> active;  // sorted by depth in Active()

void Camera::OnEnable() { active.push_back(this); }
void Camera::OnDisable() { std::erase(active, this); }

// Sorts the shared list in place and returns it, so enabling or disabling a camera while looping
// over the result changes the list under the loop.
const std::vector<Camera*>& Camera::Active() {
    // Compares with < only, so that cameras of equal depth keep their relative order.
    auto isEarlier = [](const Camera* a, const Camera* b) { return a->depth < b->depth; };
    // Insertion sort, because std::stable_sort would allocate in every frame.
    for (auto next = active.begin(); next != active.end(); ++next)
        std::rotate(std::upper_bound(active.begin(), next, *next, isEarlier), next, next + 1);
    return active;
}

// Does not sort: among several matches, the first in the list's present order wins.
Camera* Camera::Main() {
    for (Camera* camera : active)
        if (camera->Owner().tag == "MainCamera") return camera;
    return nullptr;
}

Camera* Camera::ForUi() {
    for (Camera* camera : active)
        if (camera->IsForUi()) return camera;
    return nullptr;
}

bool Camera::IsForUi() const { return UiRoots::Has(Owner()); }
void Camera::Render() { Renderer::Draw(*this); }

Vec2 Camera::PictureSize() const { return target ? Vec2(target->width, target->height) : Vec2(Screen::width, Screen::height); }

Mat4 Camera::View() const {  // without the scale: a scaled parent, such as the UI root, must not scale the picture
    return glm::inverse(MakeMatrix(Owner().Position(), Owner().Rotation(), one3));
}

Mat4 Camera::Projection() const {
    float aspect = PictureSize().x / PictureSize().y;
    if (!orthographic) return glm::perspectiveLH_NO(ToRadians(fieldOfView), aspect, near, far);
    return glm::orthoLH_NO(-orthographicSize * aspect, orthographicSize * aspect, -orthographicSize, orthographicSize, near, far);
}

Vec3 Camera::WorldToViewport(Vec3 point) const {
    // The z of `seen` is kept for the result, because the projected z is no longer a distance.
    Vec4 seen = View() * Vec4(point, 1), onPicture = Projection() * seen;
    // In perspective, w is 0 for a point in the plane of the eye, and dividing by it would give
    // infinities.
    float w = onPicture.w == 0 ? 1e-6f : onPicture.w;
    return {onPicture.x / w * 0.5f + 0.5f, onPicture.y / w * 0.5f + 0.5f, seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 point) const {
    Mat4 projection = Projection();
    // In perspective the visible area grows with the distance, in an orthographic view it does
    // not. At 60 degrees projection[1][1] is 1.73, so the upper edge (y = 1) at z = 10 lies 10 /
    // 1.73 = 5.77 above the axis.
    float depth = orthographic ? 1 : point.z;
    Vec3 seen((point.x * 2 - 1) * depth / projection[0][0], (point.y * 2 - 1) * depth / projection[1][1], point.z);
    return TransformPoint(glm::inverse(View()), seen);
}

// The 1 leaves z, the distance, unscaled.
Vec3 Camera::WorldToScreen(Vec3 point) const { return WorldToViewport(point) * Vec3(PictureSize(), 1); }
Vec3 Camera::ScreenToWorld(Vec3 point) const { return ViewportToWorld(point / Vec3(PictureSize(), 1)); }

Camera::Line Camera::RayThrough(Vec2 screenPoint) const {
    // Two points under the same pixel, one unit apart in depth, give the direction for both kinds
    // of projection. The line starts on the near plane.
    Vec3 from = ScreenToWorld({screenPoint, near}), to = ScreenToWorld({screenPoint, near + 1});
    return {from, Normalised(to - from)};
}

}  // namespace engine
