#include "modes/camera/GameCamera.h"
#include <algorithm>
#include <cmath>
#include <utility>
#include "core/Game.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Sequence.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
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

DESCRIBE(GameCamera) { FIELDS(setting, lead, targetOffset, shakeIntensity, camShaker); }

void GameCamera::Awake() {
    cam = Owner().Get<engine::Camera>();
    rotation = Owner().Rotation();
    zoomInTween = std::make_shared<Sequence>();
    zoomInTween->Insert(0, Tween::Number(*cam, &engine::Camera::fieldOfView, setting.fov, 3, Ease::sineInOut));
    zoomInTween->completed = {this, &GameCamera::OnZoomedIn};
}

void GameCamera::SetFollowTarget(SceneObject* to) {
    target = to;
    landing = nullptr;
    targetType = TYPE_CAMERA_TARGET::actor;
}

void GameCamera::SetFollowTarget(SceneObject* to, TYPE_CAMERA_TARGET type) {
    SetFollowTarget(to);
    targetType = type;
    if (type == TYPE_CAMERA_TARGET::boss) targetOffset = engine::up3;
}

void GameCamera::Await(Vec3 position, Vec3 way) {
    target = landing = nullptr;
    if (focusTween) {
        std::exchange(focusTween, nullptr)->Kill();
        point = Owner().Position() + rotation * engine::forward3 * setting.dist;  // the point in view now
        speed = Vec3(0);
    }
    ahead = way * lead;
    wanted = position + targetOffset + ahead;
}

void GameCamera::Admire(Vec3 position) {
    Await(position, Vec3(0));
    const Vec3 away = rotation * engine::forward3;
    wanted = position + glm::normalize(Vec3(away.x, 0, away.z));  // targetOffset could move the car up, behind the banner
    company = nullptr;
    isClose = true;
}

void GameCamera::BeginClose(Vec3 position) {
    constexpr float narrow = 14;  // degrees
    target = nullptr;
    point = wanted = position;
    isNew = false;
    cam->fieldOfView = narrow;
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
    if (!target && focusTween) return;
    if (target && targetType == TYPE_CAMERA_TARGET::boss)
        IntroduceBoss();
    else
        Follow();
    // On narrow screens the camera stands farther away, so that as much of the road is visible to the sides.
    const float far = std::max(4 / 3.f / engine::Screen::Aspect(), 1.f);
    Owner().Place(point - rotation * engine::forward3 * setting.dist * far, rotation);
    if (target) UpdateShake();
}

/// Moves the view after its target like a critically damped spring. Turns, jumps and flights of the target change its speed only gradually,
/// and after a revival it is back at the car within a second.
void GameCamera::Follow() {
    const bool points = InGameTutorialControl::IsOpen();  // a tutorial is pointing at something
    const Vec3 rate(agility.x, agility.y, agility.x);
    // In a pause it must not run ahead of a car that hangs in the air.
    const bool isHeld = Game::timeScale <= 0 || (landing && Game::isPaused);
    // Slow motion does not slow the camera down: it catches up with the car.
    const float seconds = isHeld ? 0 : std::max(Game::DeltaTime(), engine::world.deltaTime);
    if (target) {
        const SceneObject& seen = landing ? *landing : *target;
        const Vec3 way = points ? Vec3(0) : -seen.Forward() * lead;  // cars drive towards their -z
        ahead = Lerp(Vec3(way.x, 0, way.z), ahead, isNew ? 0 : std::exp(-agility.x * seconds));
        wanted = seen.Position() + targetOffset + ahead;
        if (company && !points) wanted = BetweenBoth(seen.Position());
        if (std::exchange(isNew, false)) point = wanted;  // no pan to the first target
    }
    const Vec3 off = point - wanted, change = (speed + rate * off) * seconds, fade = glm::exp(-rate * seconds);
    speed = (speed - rate * change) * fade;
    point = wanted + (off + change) * fade;
    if (isReady) UpdateFov(!points && Game::isReady && (Game::isPaused || Game::carPaused), isClose || points);
}

/// Shifts the view towards `company` once it is within 11 blocks of this position: halfway and a little more at 6 blocks.
Vec3 GameCamera::BetweenBoth(Vec3 position) {
    constexpr float room = 1;  // blocks of height, for a car that jumps on the boss's head
    const Vec3 there = company->Position() + targetOffset + engine::up3 * room, way = company->Position() - position;
    nearCompany = std::clamp((11 - glm::length(Vec3(way.x, 0, way.z))) / 5, 0.f, 1.f) * 0.55f;
    return Lerp(wanted, there, nearCompany);
}

/// Widens the field of view while the car stands, to show more of its surroundings.
void GameCamera::UpdateFov(bool stands, bool close) {
    const float beyond = stands ? setting.dist - setting.distRev : 0;
    const float wide = std::clamp(setting.fov - setting.distRatio * beyond, setting.fovLow, setting.fovHigh);
    const float goal = close ? setting.fovLow : Lerp(wide, setting.fovLow, 1.2f * nearCompany);
    const float rate = stands ? setting.lerpRev : setting.lerp;
    cam->fieldOfView = Lerp(cam->fieldOfView, goal, std::min(Game::DeltaTime() * rate, 1.f));
}

void GameCamera::IntroduceBoss() {
    point = wanted = target->Position() + targetOffset;
    if (!target->IsActive()) return;
    elapsed += Game::DeltaTime();
    cam->fieldOfView = EasingUtil::QuadInOut(std::min(elapsed / duration, 1.f), setting.fov, setting.fovLow - setting.fov, 1);
}

// ---- shakes

void GameCamera::Shake(float seconds, bool withRotation) {
    shakeTime = shakeTimeTotal = seconds;
    shakeWithRotation = withRotation;
}

/// The shake fades out over its duration.
void GameCamera::UpdateShake() {
    if (shakeTime <= 0) return;
    const float reach = shakeTime * shakeIntensity / shakeTimeTotal;
    shakeTime -= Game::DeltaTime();
    Owner().SetPosition(Owner().Position() + Random::InUnitSphere() * reach);
    if (!shakeWithRotation) return;
    engine::Quat turned = rotation;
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
    focusTween->Insert(0, Tween::Position(Owner(), here + (pos - centre) - way * deltaY, seconds, ease));
    focusTween->completed = {this, &GameCamera::OnFocused};
    focusTween->Restart();
}

}  // namespace pimlo
