#include "world/stage/WeatherFollower.h"
#include "core/Game.h"
#include "engine/draw/Camera.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(WeatherFollower) {}

void WeatherFollower::Start() { falling = Owner().Get<engine::ParticleSystem>(); }

void WeatherFollower::LateUpdate() {
    constexpr float ahead = 21;  // blocks in front of the camera, about where the car is
    const engine::Camera* camera = engine::Camera::Main();
    if (camera) Owner().SetPosition(camera->Owner().Position() + camera->Owner().Forward() * ahead);
    if (falling && falling->IsPaused() != Game::isPaused) Game::isPaused ? falling->Pause() : falling->Play();
}

}  // namespace pimlo
