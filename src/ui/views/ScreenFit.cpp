/*
 * Adapts cameras and objects to the shape of the screen in each frame. The base class computes the
 * zoom, and the virtual Apply writes it as an angle or as a half height.
 */
#include "ui/views/ScreenFit.h"
#include <algorithm>
#include <cmath>
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ZoomCameraToScreenRatio) { FIELDS(cam, fov1609, fov0403, ratio1609, ratio0403); }
DESCRIBE(ZoomOrthoCameraToScreenRatio) {}
DESCRIBE(ZoomToFitScreen) {}

/// Runs every frame because the window can be resized.
void ZoomCameraToScreenRatio::LateUpdate() {
    // The factor is about 45.8 with the defaults. A 16:10 screen has the ratio 0.625 and gets
    // about 28.6 degrees.
    const float ratioFactor = (fov1609 / ratio1609 + fov0403 / ratio0403) / 2, ratio = 1 / engine::Screen::Aspect();
    engine::Camera* camera = cam ? cam.Get() : Owner().Get<engine::Camera>();
    if (camera) Apply(*camera, std::clamp(ratioFactor * ratio, fov1609, fov0403), ratio / ratio0403);
}

void ZoomCameraToScreenRatio::Apply(engine::Camera& camera, float zoom, float higher) {
    // On screens taller than 4:3 the zoom is clamped, so the tangent of the half angle is scaled
    // to keep the width: a square screen gets about 44.4 degrees instead of 34.
    camera.fieldOfView = higher > 1 ? 2 * glm::degrees(std::atan(higher * std::tan(glm::radians(zoom) / 2))) : zoom;
}
void ZoomOrthoCameraToScreenRatio::Apply(engine::Camera& camera, float zoom, float higher) {
    camera.orthographicSize = zoom * std::max(higher, 1.f);
}

// A 4:3 screen gives a scale of 0.75.
void ZoomToFitScreen::LateUpdate() { Owner().SetLocalScale(engine::Vec3(engine::Screen::Aspect() / (16 / 9.f))); }

}  // namespace pimlo
