#include "modes/camera/GameCamera.h"
#include <algorithm>
#include "core/Game.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "world/easing/EasingUtil.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(GameCamera) {
    Field("fov", &GameCamera::fov);
    Field("fovFar", &GameCamera::fovFar);
    Field("distance", &GameCamera::distance);
    Field("lead", &GameCamera::lead);
}

static constexpr float ZOOM_SECONDS = 3, GLIDE = 3.47f;

void GameCamera::Awake() {
    cam = Owner().Get<engine::Camera>();
    cam->fieldOfView = fovFar;
    rotation = Owner().Rotation();
}

void GameCamera::SetFollowTarget(engine::SceneObject* to) {
    const bool isFirst = !target && to;
    target = to;
    if (isFirst) Owner().SetPosition(to->Position() - Owner().Forward() * distance);
}

void GameCamera::StartZoomIn() { zoomTime = 0; }

void GameCamera::Shake(float seconds, bool withRotation) {
    shakeTime = shakeTimeTotal = seconds;
    shakeWithRotation = withRotation;
}

void GameCamera::LateUpdate() {
    UpdateZoom();
    if (!target) return;
    const float step = std::min(Game::DeltaTime() * GLIDE, 1.f);
    const Vec3 way = Game::isReady ? -target->Forward() * lead : Vec3(0);  // cars drive towards their -z
    ahead += (way - ahead) * step;
    const Vec3 wanted = target->Position() + ahead - rotation * engine::forward3 * distance;
    // Before the game it glides; then the car never leaves its place in the picture.
    Owner().Place(Game::isReady ? wanted : glm::mix(Owner().Position(), wanted, step), rotation);
    UpdateShake();
}

void GameCamera::UpdateZoom() {
    if (zoomTime < 0 || zoomTime >= ZOOM_SECONDS) return;
    zoomTime = std::min(zoomTime + Game::DeltaTime(), ZOOM_SECONDS);
    cam->fieldOfView = EasingUtil::SineInOut(zoomTime, fovFar, fov - fovFar, ZOOM_SECONDS);
}

void GameCamera::UpdateShake() {
    if (shakeTime <= 0) return;
    const float size = shakeTime * shakeIntensity / shakeTimeTotal;
    shakeTime -= Game::DeltaTime();
    Owner().Move(engine::Random::InUnitSphere() * size);
    if (shakeWithRotation) Owner().Turn(engine::Random::InUnitSphere() * size * 20.f);
}

}  // namespace pimlo
