#pragma once
#include <functional>
#include <memory>
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Sequence;
}  // namespace engine

namespace pimlo {

class CamShaker;

NAMED_ENUM(TYPE_CAMERA_TARGET, actor, boss)

/// Field of view (degrees) and distance (blocks) of the camera.
struct GameCameraSetting {
    struct Description;
    float fov = 34;                    // normal field of view
    float fovLow = 25;                 // minimum
    float fovHigh = 48;                // maximum
    float dist = 18.5f, distRev = 21;  // distance from the centre of the view; for distRev see distRatio
    float distRatio = 1;               // widens the view of a paused game or car, in degrees per block of distRev - dist
    float lerp = 2, lerpRev = 2;       // rate per second at which the field of view changes; lerpRev while paused
};

/// Keeps its target in the centre of the picture, always from the same direction and distance.
class GameCamera : public engine::Component {
    struct Description;
    using SceneObject = engine::SceneObject;
    using Vec3 = engine::Vec3;

public:
    void SetFollowTarget(SceneObject* target);  // null: the camera stays where it is
    void SetFollowTarget(SceneObject* target, TYPE_CAMERA_TARGET type);
    /// Zooms in during the countdown. Until it has finished, Follow() leaves the field of view alone.
    void StartZoomIn(bool useTween);
    void ResetSetting(const GameCameraSetting& setting);

    void Shake(float seconds, bool withRotation);
    // Shake by an animation clip on the engine's clock, which continues while the game is paused.
    void PlayShakingUnaffectedly();
    void StopShakingUnaffectedly();

    /// Moves the camera until `pos` is in the centre of the view, and back by `deltaY` blocks.
    void FocusTo(Vec3 pos, float deltaY);
    void FocusTo(Vec3 pos, float deltaY, float seconds, engine::Ease ease, std::function<void()> onEnd);

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void Follow();
    void IntroduceBoss();
    void UpdateShake();
    Vec3 PlaceFor(Vec3 point) const;  // of the camera, with this point in the centre of its view
    void OnZoomedIn(engine::Sequence&) { isReady = true; }
    void OnFocused(engine::Sequence&) { onFocused(); }

    GameCameraSetting setting;
    engine::Ref<CamShaker> camShaker;
    engine::Ref<engine::Camera> cam;
    engine::Ref<SceneObject> target;
    TYPE_CAMERA_TARGET targetType = TYPE_CAMERA_TARGET::actor;
    Vec3 targetOffset{0};
    engine::Quat rotation = engine::noRotation;
    bool isReady = false;  // the zoom of the countdown has finished

    float shakeTime = 0, shakeTimeTotal = 0;  // seconds left, and of the whole shake
    bool shakeWithRotation = false;
    Vec3 shakeOriginPos{0};

    std::shared_ptr<engine::Sequence> zoomInTween, focusTween;
    std::function<void()> onFocused;
    float duration = 1.2f, elapsed = 0;  // seconds of the zoom to a boss when it enters
};

}  // namespace pimlo
