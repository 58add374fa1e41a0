/*
 * Places the children anew around the main camera in each LateUpdate(), from the positions that
 * Start() recorded. Both walk the children in the same order, so none may be added or reordered
 * after Start().
 */
#include "world/stage/FarAway.h"
#include <cmath>
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Vec3;

static constexpr engine::Vec2 field{84, 56};  // size in blocks, sideways and in depth, within which the parts wrap
static constexpr float nearest = 6;           // blocks from the camera to the field

DESCRIBE(FarAway) { FIELDS(share); }

void FarAway::Start() {
    for (const engine::SceneObject& part : Owner().Children()) homes.push_back(part.LocalPosition());
}

// Result lies from 0 up to size, also for a negative place: -10 with size 84 gives 74.
static float Wrapped(float place, float size) { return place - size * std::floor(place / size); }

void FarAway::LateUpdate() {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return;
    const Vec3 eye = camera->Owner().Position(), right = camera->Owner().Right(), away = glm::cross(right, engine::up3);
    auto home = homes.begin();
    for (engine::SceneObject& part : Owner().Children()) {
        // Shifting by half the width and back centres the range, here -42 to 42.
        const float aside = Wrapped(home->x + field.x / 2 - glm::dot(eye, right) * share, field.x) - field.x / 2;
        const float far = Wrapped(home->z - nearest - glm::dot(eye, away) * share, field.y) + nearest;
        part.SetPosition(eye + right * aside + away * far + engine::up3 * home++->y);
    }
}

}  // namespace pimlo
