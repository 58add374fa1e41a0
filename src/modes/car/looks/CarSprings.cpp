#include "modes/car/looks/CarSprings.h"
#include <algorithm>
#include <cmath>
#include "core/Game.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "hazards/signs/SignTurn.h"
#include "modes/car/CarControl.h"
#include "modes/car/looks/CarBodyAnimation.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/moves/TeleportParam.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(CarSprings) { FIELDS(driver, dust, skid, thuds); }

void CarSprings::Spring::Step(float seconds) {
    if (IsAtRest()) return;
    const float fading = damping * frequency, waves = frequency * std::sqrt(1 - damping * damping);
    const float left = std::exp(-fading * seconds), c = std::cos(waves * seconds), s = std::sin(waves * seconds);
    const float push = (speed + fading * at) / waves;
    speed = left * (speed * c - (fading * push + waves * at) * s);
    at = left * (at * c + push * s);
    if (std::abs(at) < 1e-3f && std::abs(speed) < 0.05f) at = speed = 0;
}

void CarSprings::OnEnable() {
    car = Owner().Parent()->Get<CarControl>();
    reactions = Owner().Get<CTSAnimation>();
    Rest();
}

/// Resets the springs after the car has been placed somewhere: at the start, or when it revives.
void CarSprings::Rest() {
    for (Spring* spring : {&stretch, &lean, &swing, &nod}) spring->at = spring->speed = 0;
    Pose();
    place = Owner().Position();
    way = {0, 0, Owner().Parent()->Euler().y};
}

void CarSprings::LateUpdate() {
    const float seconds = Game::isPaused ? 0 : Game::DeltaTime();
    if (seconds <= 0) return;
    const Vec3 moved = (Owner().Position() - place) / seconds;
    const Way now{moved.y, std::hypot(moved.x, moved.z), Owner().Parent()->Euler().y};
    constexpr float fastest = 25;  // blocks per second; a faster car was not driven but placed
    if (glm::length(moved) > fastest) return Rest();
    Follow(now, seconds);
    place = Owner().Position();
    way = now;

    for (Spring* spring : {&stretch, &lean, &swing, &nod}) spring->Step(seconds);
    gaze = engine::Lerp(gaze, Interest(), 1 - std::exp(-9 * seconds));
    Pose();
}

/// Returns the direction in which the driver looks, in degrees to the right: into the turn that a sign announces, else around from time to
/// time.
float CarSprings::Interest() const {
    const auto* sign = car && car->isActor ? dynamic_cast<const SignTurn*>(Game::triggeredSign.Get()) : nullptr;
    if (!sign) return 18 * float(std::pow(std::sin(engine::world.time * 1.3), 3));
    const int turn = sign->turn != 0 ? sign->turn : ToDirIndex(sign->Owner().Rotation()) - car->ctlParam->move->dirIdx;
    constexpr float sides[]{0, 40, 0, -40};  // index: quarter turns to the right
    return sides[turn & 3];
}

void CarSprings::Follow(const Way& now, float seconds) {
    const float impact = now.rise - way.rise;
    const bool lands = impact > 2 && way.rise < -2;
    if (lands)
        Land(impact);
    else if (impact > 2)
        stretch.speed += impact * 1.1f;
    isLanding = lands;
    const float gain = std::clamp(now.ahead - way.ahead, -2.5f, 2.5f);
    nod.speed += gain * 90;
    if (std::abs(gain) > 1 && std::abs(now.rise) < 1 && skid) skid->Play();  // sudden start or stop
    Bend(engine::DeltaAngle(way.yaw, now.yaw));
    Fall(now.rise < -2.6f && car && car->isReady && !car->ctlParam->jump->Active() && !car->ctlParam->teleport->active, seconds);
}

/// Tilts the nose down and frightens the driver while the car falls faster than on any slope.
void CarSprings::Fall(bool isFallingNow, float seconds) {
    if (isFallingNow) nod.speed -= 11000 * seconds;
    if (isFallingNow && !isFalling) car->bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Fly);
    isFalling = isFallingNow;
}

void CarSprings::Land(float impact) {
    stretch.speed -= impact * 1.7f;
    nod.speed -= impact * 14;
    if (isLanding) return;  // a landing can take two frames: dust and sound only in the first
    if (dust) dust->Play();
    if (!thuds.empty()) thuds[nextThud++ % thuds.size()]->Play();
}

/// Lets the body lag behind the wheels, which follow a change of the heading at once.
void CarSprings::Bend(float degrees) {
    degrees = std::clamp(degrees, -45.f, 45.f);
    swing.at -= degrees * 0.6f;
    lean.speed -= degrees * 5;
    const bool wasBending = isBending;
    isBending = std::abs(degrees) > 2;
    if (isBending && !wasBending && skid) skid->Play();
}

void CarSprings::Pose() {
    if (driver) driver->SetLocalEuler({nod.at * -1.2f, gaze - swing.at / 2, lean.at * -1.6f});
    if (reactions && reactions->isPlaying()) return;
    const float wide = 1 - stretch.at / 2;
    Owner().SetLocalScale({wide, 1 + stretch.at, wide});
    Owner().SetLocalEuler({nod.at, swing.at, lean.at});
}

}  // namespace pimlo
