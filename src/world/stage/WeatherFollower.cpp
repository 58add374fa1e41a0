#include "world/stage/WeatherFollower.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(WeatherFollower) { FIELDS(ahead); }

void WeatherFollower::LateUpdate() {
    const engine::Camera* camera = engine::Camera::Main();
    if (camera) Owner().SetPosition(camera->Owner().Position() + camera->Owner().Forward() * ahead);
}

}  // namespace pimlo
