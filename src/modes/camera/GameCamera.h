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

/// How close the camera shows its target. Angles in degrees, distances in blocks.
struct GameCameraSetting {
    struct Description;
    float fov = 34;                    // at the base distance
    float fovLow = 25;                 // at least
    float fovHigh = 48;                // at most
    float dist = 18.5f, distRev = 21;  // base distance; the second while game or car stand
    float distRatio = 1;               // taken off the angle for each block beyond it
    float lerp = 2, lerpRev = 2;       // how fast it changes, per second
};

/// Shows its target and the way before it, always from the same side and as far away.
class GameCamera : public engine::Component {
    struct Description;
    using SceneObject = engine::SceneObject;
    using Vec3 = engine::Vec3;

public:
    void SetFollowTarget(SceneObject* target);  // none: it stays where it is
    void SetFollowTarget(SceneObject* target, TYPE_CAMERA_TARGET type);
    /// Goes on ahead, to where its target will come back and drive that way.
    void Await(Vec3 position, Vec3 way);
    /// Follows nobody any more, and comes close to somebody who has done well.
    void Admire(Vec3 position);
    /// During the countdown. Until it is over, the field of view is its business.
    void StartZoomIn(bool useTween);
    void ResetSetting(const GameCameraSetting& setting);

    void Shake(float seconds, bool withRotation);
    // By a clip, on the engine's clock: it goes on while the game stands.
    void PlayShakingUnaffectedly();
    void StopShakingUnaffectedly();

    /// Moves a point into the middle, and itself back by `deltaY`.
    void FocusTo(Vec3 pos, float deltaY);
    void FocusTo(Vec3 pos, float deltaY, float seconds, engine::Ease ease, std::function<void()> onEnd);

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void Follow();
    void IntroduceBoss();
    void UpdateFov(bool stands, bool close);
    void UpdateShake();
    void OnZoomedIn(engine::Sequence&) { isReady = true; }
    void OnFocused(engine::Sequence&) { onFocused(); }

    GameCameraSetting setting;
    float lead = 3;              // blocks that it looks ahead of a car that stands; of a driving one it is two thirds
    engine::Vec2 agility{5, 4};  // along the ground and upwards: it comes 2 / agility seconds behind
    engine::Ref<CamShaker> camShaker;
    engine::Ref<engine::Camera> cam;
    engine::Ref<SceneObject> target;
    TYPE_CAMERA_TARGET targetType = TYPE_CAMERA_TARGET::actor;
    Vec3 targetOffset{0}, ahead{0};
    bool isReady = false;  // the zoom is over
    bool isNew = true;     // it has never had a target
    bool isClose = false;

    float shakeTime = 0, shakeTimeTotal = 0;  // left, and of the whole shake
    float shakeIntensity = 0.07f;             // blocks at most
    bool shakeWithRotation = false;
    Vec3 point{0}, speed{0}, wanted{0};  // in the middle of the picture; how fast that changes, and where it should be
    engine::Quat rotation = engine::noRotation;

    std::shared_ptr<engine::Sequence> zoomInTween, focusTween;
    std::function<void()> onFocused;
    float duration = 1.2f, elapsed = 0;  // of a boss's entrance
};

}  // namespace pimlo
