/*
 * Places the camera so that a chosen point stays in the centre of the view. LateUpdate() picks one
 * of three ways: a shake around the spot where it began, the zoom to a boss, or following the
 * target. The zoom of the countdown runs beside this as a tween until isReady is set. FocusTo()
 * moves the same object by another tween, so it needs the follow target to be null first.
 */
#include "modes/camera/GameCamera.h"
#include <algorithm>
#include "core/Game.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Sequence.h"
#include "engine/platform/Screen.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "modes/camera/CamShaker.h"
#include "world/easing/EasingUtil.h"

namespace pimlo {

using engine::Ease;
using engine::Lerp;
using engine::Random;
using engine::SceneObject;
using engine::Sequence;
using engine::Tween;
using engine::Vec3;

DESCRIBE_RECORD(GameCameraSetting) { FIELDS(fov, fovLow, fovHigh, dist, distRev, distRatio, lerp, lerpRev); }

DESCRIBE(GameCamera) { FIELDS(camShaker); }

void GameCamera::Awake() {
    cam = Owner().Get<engine::Camera>();
    rotation = Owner().Rotation();
    zoomInTween = std::make_shared<Sequence>();
    zoomInTween->Insert(0, Tween::Number(*cam, &engine::Camera::fieldOfView, setting.fov, 3, Ease::sineInOut));
    zoomInTween->completed = {this, &GameCamera::OnZoomedIn};
}

void GameCamera::SetFollowTarget(SceneObject* to) {
    target = to;
    targetType = TYPE_CAMERA_TARGET::actor;
}

void GameCamera::SetFollowTarget(SceneObject* to, TYPE_CAMERA_TARGET type) {
    target = to;
    targetType = type;
    if (type == TYPE_CAMERA_TARGET::boss) targetOffset = engine::up3;
}

void GameCamera::StartZoomIn(bool useTween) {
    if (useTween) return zoomInTween->Restart();
    cam->fieldOfView = setting.fov;
    isReady = true;
}

void GameCamera::ResetSetting(const GameCameraSetting& to) {
    setting = to;
    cam->fieldOfView = setting.fovLow;
}

// ---- each frame

void GameCamera::LateUpdate() {
    if (!target) return;
    // UpdateShake() lowers shakeTime, hence the second test: in the frame where it runs out,
    // rotation and place are already restored.
    if (shakeTime > 0) UpdateShake();
    if (shakeTime > 0) return;  // it catches up with the target after the shake
    Owner().SetRotation(rotation);
    targetType == TYPE_CAMERA_TARGET::boss ? IntroduceBoss() : Follow();
}

/// The distance is constant, because roads also lead towards the camera. On narrow screens it is larger, so that as much of the road is
/// visible to the sides.
Vec3 GameCamera::PlaceFor(Vec3 point) const {
    // At 4:3 or wider the factor is 1. A 9:16 screen has the aspect 0.5625, which gives 1.333 /
    // 0.5625 = 2.37 and, with the default distance, 18.5 * 2.37 = about 44 blocks.
    const float far = std::max(4 / 3.f / engine::Screen::Aspect(), 1.f);
    return point - rotation * engine::forward3 * setting.dist * far;
}

void GameCamera::Follow() {
    constexpr float gliding = 3.47f;  // share of the way per second
    const bool glides = InGameTutorialControl::IsOpen() || !Game::isReady, stands = !glides && (Game::isPaused || Game::carPaused);
    const float seconds = Game::DeltaTime();
    const Vec3 place = PlaceFor(target->Position() + targetOffset);
    Owner().SetPosition(glides ? Lerp(Owner().Position(), place, std::min(seconds * gliding, 1.f)) : place);
    if (!isReady) return;
    // With the default setting a pause gives 18.5 - 21 = -2.5, so the goal is 34 + 2.5 = 36.5
    // degrees; otherwise it is 34.
    const float beyond = stands ? setting.dist - setting.distRev : 0;
    const float goal = std::clamp(setting.fov - setting.distRatio * beyond, setting.fovLow, setting.fovHigh);
    cam->fieldOfView = Lerp(cam->fieldOfView, goal, std::min(seconds * (stands ? setting.lerpRev : setting.lerp), 1.f));
}

void GameCamera::IntroduceBoss() {
    Owner().SetPosition(PlaceFor(target->Position() + targetOffset));
    if (!target->IsActive()) return;
    elapsed += Game::DeltaTime();
    // Start value, change and length: by default from 34 by 25 - 34 = -9 degrees, thus 29.5 after
    // 0.6 s and 25 from 1.2 s on.
    cam->fieldOfView = EasingUtil::QuadInOut(std::min(elapsed / duration, 1.f), setting.fov, setting.fovLow - setting.fov, 1);
}

// ---- shakes

void GameCamera::Shake(float seconds, bool withRotation) {
    shakeTime = shakeTimeTotal = seconds;
    shakeWithRotation = withRotation;
    shakeOriginPos = Owner().Position();
}

/// The shake fades out over its duration.
void GameCamera::UpdateShake() {
    constexpr float most = 0.07f;  // blocks
    // Falls in a straight line, from 0.07 to 0.035 at half time. The divisor isn't zero here,
    // because LateUpdate() calls this just while time is left.
    const float reach = shakeTime * most / shakeTimeTotal;
    shakeTime -= Game::DeltaTime();
    Owner().SetPosition(shakeOriginPos + Random::InUnitSphere() * reach);
    if (!shakeWithRotation) return;
    engine::Quat turned = rotation;
    // Starts from the fixed rotation, so the noise does not add up over the frames. The changed
    // parts no longer form a unit quaternion, hence normalize().
    for (float* part : {&turned.x, &turned.y, &turned.z, &turned.w}) *part += Random::Range(-reach, reach) * 0.2f;
    Owner().SetRotation(glm::normalize(turned));
}

void GameCamera::PlayShakingUnaffectedly() { camShaker->Play(); }
void GameCamera::StopShakingUnaffectedly() { camShaker->Stop(); }

// ---- focus

void GameCamera::FocusTo(Vec3 pos, float deltaY) {
    FocusTo(pos, deltaY, 0.3f, Ease::sineInOut, [] {});
}

void GameCamera::FocusTo(Vec3 pos, float deltaY, float seconds, Ease ease, std::function<void()> onEnd) {
    if (focusTween) focusTween->Kill();
    onFocused = std::move(onEnd);
    const Vec3 here = Owner().Position(), way = Owner().Forward();
    const float depth = glm::dot(Vec3(pos.x, pos.y, here.z) - here, way);
    const Vec3 centre = here + way * depth;  // centre of the view at the depth of `pos`
    focusTween = std::make_shared<Sequence>();
    // Comes out as pos - way * (depth + deltaY): `pos` lies on the line of view whatever the
    // depth, which sets just the distance.
    focusTween->Insert(0, Tween::Position(Owner(), here + (pos - centre) - way * deltaY, seconds, ease));
    focusTween->completed = {this, &GameCamera::OnFocused};
    focusTween->Restart();
}

}  // namespace pimlo
