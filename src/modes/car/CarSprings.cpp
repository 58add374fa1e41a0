/*
 * Squashes the model on landing and tilts it in bends by means of two damped springs. LateUpdate()
 * compares height and yaw with the last frame, turns the changes into spring speed and writes the
 * result as scale and roll. OnEnable() takes the first values, so that the starting position does
 * not count as a movement.
 */
#include "modes/car/CarSprings.h"
#include <algorithm>
#include <cmath>
#include "core/Game.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(CarSprings) {
    Field("dust", &CarSprings::dust);
    Field("thuds", &CarSprings::thuds);
}

void CarSprings::Spring::Step(float seconds) {
    // A damping ratio of 0.42 is below 1, so the spring swings past its rest position before it
    // settles.
    constexpr float stiffness = 30 * 30, damping = 2 * 0.42f * 30;
    speed -= (stiffness * at + damping * speed) * seconds;
    at += speed * seconds;
    if (std::abs(at) < 1e-3f && std::abs(speed) < 0.05f) at = speed = 0;
}

void CarSprings::OnEnable() {
    reactions = Owner().Get<CTSAnimation>();
    height = Owner().Position().y;
    yaw = Owner().Parent()->Euler().y;
    rise = 0;
}

void CarSprings::LateUpdate() {
    const float seconds = Game::isPaused ? 0 : Game::DeltaTime();
    if (seconds <= 0) return;
    const float newHeight = Owner().Position().y, newRise = (newHeight - height) / seconds, newYaw = Owner().Parent()->Euler().y;
    const float impact = newRise - rise;
    const bool wasFalling = rise < -2 && rise > -25;  // faster than that it was not driving, but put somewhere
    if (wasFalling && impact > 2) Land(impact);
    lean.speed -= std::clamp(engine::DeltaAngle(yaw, newYaw), -45.f, 45.f) * 8;
    height = newHeight;
    rise = newRise;
    yaw = newYaw;

    // A playing reaction has priority over the springs, which wait with their state unchanged.
    if ((stretch.IsAtRest() && lean.IsAtRest()) || (reactions && reactions->isPlaying())) return;
    stretch.Step(seconds);
    lean.Step(seconds);
    Owner().SetLocalScale({1 - stretch.at / 2, 1 + stretch.at, 1 - stretch.at / 2});
    Owner().SetLocalEuler({0, 0, lean.at});
}

void CarSprings::Land(float impact) {
    // Falling at 6 and then level gives an impact of 6 and a downward kick of 9.6.
    stretch.speed -= impact * 1.6f;
    if (dust) dust->Play();
    if (!thuds.empty()) thuds[nextThud++ % thuds.size()]->Play();
}

}  // namespace pimlo
