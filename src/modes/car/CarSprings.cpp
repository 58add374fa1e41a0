#include "modes/car/CarSprings.h"
#include <cmath>
#include "core/Game.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CarSprings) {
    Field("softness", &CarSprings::softness);
    Field("dust", &CarSprings::dust);
    Field("thuds", &CarSprings::thuds);
}

void CarSprings::OnEnable() {
    height = Owner().Position().y;
    rise = 0;
}

void CarSprings::LateUpdate() {
    const float seconds = Game::isPaused ? 0 : Game::DeltaTime();
    if (seconds <= 0) return;
    const float now = Owner().Position().y, speed = (now - height) / seconds, stopped = speed - rise;
    const bool hasLanded = rise < -2 && stopped > 2;
    height = now;
    rise = speed;
    if (hasLanded) {
        stretching -= stopped * 1.6f * softness;
        if (dust) dust->Play();
        if (!thuds.empty()) thuds[nextThud++ % thuds.size()]->Play();
    }
    if (stretch == 0 && stretching == 0) return;

    constexpr float stiffness = 30 * 30, damping = 2 * 0.42f * 30;  // comes to rest after some three swings
    stretching -= (stiffness * stretch + damping * stretching) * seconds;
    stretch += stretching * seconds;
    if (std::abs(stretch) < 1e-3f && std::abs(stretching) < 0.05f) stretch = stretching = 0;
    Owner().SetLocalScale({1 - stretch / 2, 1 + stretch, 1 - stretch / 2});
}

}  // namespace pimlo
