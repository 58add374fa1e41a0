#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace pimlo {

/// Adjusts the camera's field of view so that the visible width stays about the same on all screens up to 16:9. Wider screens see more.
class ZoomCameraToScreenRatio : public engine::Component {
protected:
    struct Description;

    void LateUpdate() override;
    virtual void Apply(engine::Camera& camera, float zoom, float higher);  // higher: screen height relative to 4:3

private:
    engine::Ref<engine::Camera> cam;                  // null: the camera of its own object
    float fov1609 = 26, fov0403 = 34;                 // vertical field of view in degrees, at 16:9 and 4:3
    float ratio1609 = 9 / 16.f, ratio0403 = 3 / 4.f;  // height / width
};

/// The same for an orthographic camera, with half heights in world units in place of the angles.
class ZoomOrthoCameraToScreenRatio : public ZoomCameraToScreenRatio {
    struct Description;

protected:
    void Apply(engine::Camera& camera, float zoom, float higher) override;
};

/// Scales its object by the screen's aspect ratio relative to 16:9.
class ZoomToFitScreen : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;
};

}  // namespace pimlo
