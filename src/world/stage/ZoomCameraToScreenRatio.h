#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Sees as much of the world from left to right on every screen between 16:9 and 4:3.
class ZoomCameraToScreenRatio : public engine::Component {
    struct Description;

protected:
    void Start() override;

private:
    float fov1609 = 26, fov0403 = 34;                 // degrees from top to bottom on either shape
    float ratio1609 = 9 / 16.f, ratio0403 = 3 / 4.f;  // height by width
};

}  // namespace pimlo
