#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace pimlo {

/// Sees as much of the world from left to right on every screen that is no wider than 16:9.
class ZoomCameraToScreenRatio : public engine::Component {
protected:
    struct Description;

    void LateUpdate() override;
    virtual void Apply(engine::Camera& camera, float zoom, float higher);  // so many times as high as a 4:3 screen

private:
    engine::Ref<engine::Camera> cam;                  // none: its own
    float fov1609 = 26, fov0403 = 34;                 // degrees from top to bottom on either shape
    float ratio1609 = 9 / 16.f, ratio0403 = 3 / 4.f;  // height by width
};

/// The same for a flat camera: the numbers are half of what it sees from top to bottom.
class ZoomOrthoCameraToScreenRatio : public ZoomCameraToScreenRatio {
    struct Description;

protected:
    void Apply(engine::Camera& camera, float zoom, float higher) override;
};

/// As much wider or narrower as the screen is than 16:9.
class ZoomToFitScreen : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;
};

}  // namespace pimlo
