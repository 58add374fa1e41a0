#include "world/stage/ZoomCameraToScreenRatio.h"
#include <algorithm>
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ZoomCameraToScreenRatio) {
    Field("fov1609", &ZoomCameraToScreenRatio::fov1609);
    Field("fov0403", &ZoomCameraToScreenRatio::fov0403);
    Field("ratio1609", &ZoomCameraToScreenRatio::ratio1609);
    Field("ratio0403", &ZoomCameraToScreenRatio::ratio0403);
}

void ZoomCameraToScreenRatio::Start() {
    const float factor = (fov1609 / ratio1609 + fov0403 / ratio0403) / 2;
    Owner().Get<engine::Camera>()->fieldOfView = std::clamp(factor / engine::Screen::Aspect(), fov1609, fov0403);
}

}  // namespace pimlo
