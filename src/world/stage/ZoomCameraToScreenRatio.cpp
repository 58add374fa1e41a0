/*
 * Sets the camera's field of view once, at the start, from the screen's shape.
 */
#include "world/stage/ZoomCameraToScreenRatio.h"
#include <algorithm>
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ZoomCameraToScreenRatio) { FIELDS(fov1609, fov0403, ratio1609, ratio0403); }

void ZoomCameraToScreenRatio::Start() {
    // With the defaults, the mean of 46.2 and 45.3 is 45.8, so 16:10 gets 45.8 / 1.6 = 28.6
    // degrees.
    const float factor = (fov1609 / ratio1609 + fov0403 / ratio0403) / 2;
    Owner().Get<engine::Camera>()->fieldOfView = std::clamp(factor / engine::Screen::Aspect(), fov1609, fov0403);
}

}  // namespace pimlo
