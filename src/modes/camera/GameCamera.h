#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace pimlo {

/// Follows the car without ever turning, from a distance that stays the same however long the track is.
class GameCamera : public engine::Component {
    struct Description;

public:
    void SetFollowTarget(engine::SceneObject* target);  // none: it stays where it is
    void StartZoomIn();
    void Shake(float seconds, bool withRotation);

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void UpdateZoom();
    void UpdateShake();

    float fov = 30, fovFar = 44;  // degrees: while the game runs, and before it
    float distance = 21;          // blocks
    float lead = 1.5f;            // blocks that it looks ahead of the car
    engine::Ref<engine::Camera> cam;
    engine::Ref<engine::SceneObject> target;
    engine::Quat rotation = engine::noRotation;
    engine::Vec3 ahead{0};
    float zoomTime = -1;  // seconds; before the zoom-in: -1
    float shakeTime = 0, shakeTimeTotal = 0, shakeIntensity = 0.07f;
    bool shakeWithRotation = false;
};

}  // namespace pimlo
