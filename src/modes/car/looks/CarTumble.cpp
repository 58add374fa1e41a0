/*
 * Plays the fall from a single clock, elapsed. OnFall() stores the start and the direction and
 * sets the clock to 0; Update() computes each pose from it, and -1 means idle. After FALL_SECONDS,
 * Vanish() swaps the tumbling objects for the puff, which stays for PUFF_SECONDS.
 */
#include "modes/car/looks/CarTumble.h"
#include <cmath>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/effects/GameFX.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(CarTumble) { FIELDS(car, hat, cloud, puff); }

static constexpr float PUFF_SECONDS = 1;

void CarTumble::Awake() {
    if (!G::ED) return;
    for (auto type : {PimloEventType::GAME_OVER, PimloEventType::GAME_OVER_FX}) G::ED->AddEventListener(type, this, &CarTumble::OnFall);
}

void CarTumble::OnFall(EGameEvent& e) {
    if (e.gameoverType != TYPE_GAMEOVER::falling) return;
    constexpr float drift = 0.8f;  // blocks per second; cars drive towards their -z
    from = e.pos;
    way = -Owner().Parent()->Forward() * drift;
    elapsed = 0;
    puff->SetActive(false);
    for (const auto& thing : {car, hat, cloud}) thing->SetActive(true);
    // Poses the objects at once, so they don't show up where the last fall left them.
    Update();
}

/// Uses the engine's clock, because the game is paused during the fall.
void CarTumble::Update() {
    if (elapsed < 0) return;
    elapsed += engine::world.deltaTime;
    const float part = elapsed / GameFX::FALL_SECONDS;
    if (part >= 1) {
        // Vanish() deactivates the cloud, so this test lets it run only once per fall.
        if (cloud->IsSelfActive()) Vanish();
        if (elapsed < GameFX::FALL_SECONDS + PUFF_SECONDS) return;
        elapsed = -1;
        puff->SetActive(false);
        return;
    }
    const float yaw = engine::ToDegrees(std::atan2(-way.x, -way.z));
    // The fall speeds up: halfway through the time, 0.5 * (0.45 + 0.275) gives about 36% of the
    // depth, and at the end exactly all of it.
    const float depth = GameFX::FALL_DEPTH * part * (0.45f + 0.55f * part);
    Place(*car, depth, {-560 * part, yaw, 150 * part}, 1 - 0.5f * part * part);
    // The hat starts 0.9 above the car, gets up to 0.6 of extra lift at half time, and sinks only
    // 55% as deep.
    Place(*hat, depth * 0.55f - 2.4f * part * (1 - part) - 0.9f, {200 * part, yaw + 700 * part, 40}, 1.3f - 0.5f * part);
    // The cloud waits where the car will be at the end of the fall, and reaches its full size of
    // 1.5 at half time.
    cloud->Place(from + way * GameFX::FALL_SECONDS - Vec3(0, GameFX::FALL_DEPTH, 0), engine::FromEuler({0, 40, 0}));
    cloud->SetLocalScale(Vec3(1.5f * std::min(2 * part, 1.f)));
}

void CarTumble::Vanish() {
    for (const auto& thing : {car, hat, cloud}) thing->SetActive(false);
    puff->Place(cloud->Position(), engine::noRotation);
    puff->SetActive(true);
}

void CarTumble::Place(engine::SceneObject& thing, float depth, Vec3 angles, float size) const {
    thing.Place(from + way * elapsed - Vec3(0, depth, 0), engine::FromEuler(angles));
    thing.SetLocalScale(Vec3(size));
}

}  // namespace pimlo
