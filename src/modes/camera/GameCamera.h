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

/// Follows the player's car and shows the road ahead of it, from a fixed direction and distance.
class GameCamera : public engine::Component {
    struct Description;
    using SceneObject = engine::SceneObject;
    using Vec3 = engine::Vec3;

public:
    void SetFollowTarget(SceneObject* target);  // null: the camera stays where it is
    void SetFollowTarget(SceneObject* target, TYPE_CAMERA_TARGET type);
    /// Second object to keep in view while the target is near it: the boss.
    void SetCompany(SceneObject* to) { company = to; }
    /// Looks at the place where the target is about to land, for flights too fast to follow. Call it with null after the landing.
    void Precede(SceneObject* place) { landing = place; }
    /// Moves ahead to the position where the car will revive. `way` is the direction in which it will drive on.
    void Await(Vec3 position, Vec3 way);
    /// Stops following and zooms in on a position, for the celebration at the finish.
    void Admire(Vec3 position);
    /// Begins with a close view of a position, which lasts until there is a target. StartZoomIn() then widens it.
    void BeginClose(Vec3 position);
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
    Vec3 BetweenBoth(Vec3 position);
    void IntroduceBoss();
    void UpdateFov(bool stands, bool close);
    void UpdateShake();
    void OnZoomedIn(engine::Sequence&) { isReady = true; }
    void OnFocused(engine::Sequence&) { onFocused(); }

    GameCameraSetting setting;
    float lead = 3;  // blocks that it looks ahead of the car; about a third less while driving, because it lags behind
    static constexpr engine::Vec2 agility{5, 4};  // spring rate, horizontal and vertical: it lags 2 / agility seconds behind
    engine::Ref<CamShaker> camShaker;
    engine::Ref<engine::Camera> cam;
    engine::Ref<SceneObject> target, company, landing;
    TYPE_CAMERA_TARGET targetType = TYPE_CAMERA_TARGET::actor;
    Vec3 targetOffset{0}, ahead{0};
    bool isReady = false;   // the zoom of the countdown has finished
    bool isNew = true;      // no target so far
    bool isClose = false;   // zoomed in by Admire()
    float nearCompany = 0;  // how far the view is shifted towards `company`, 0..1

    float shakeTime = 0, shakeTimeTotal = 0;  // seconds left, and of the whole shake
    float shakeIntensity = 0.07f;             // blocks at most
    bool shakeWithRotation = false;
    Vec3 point{0}, speed{0}, wanted{0};  // centre of the view, its velocity, and its goal
    engine::Quat rotation = engine::noRotation;

    std::shared_ptr<engine::Sequence> zoomInTween, focusTween;
    std::function<void()> onFocused;
    float duration = 1.2f, elapsed = 0;  // seconds of the zoom to a boss when it enters
};

}  // namespace pimlo
