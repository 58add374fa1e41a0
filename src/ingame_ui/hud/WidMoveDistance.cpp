/*
 * Measures the car's progress along the points of its route. The bar stays hidden until
 * ROAD_PATH_INIT delivers the route and the car, from which the legs are computed once. Update()
 * then adds the driven part of the current leg to the start of that leg.
 */
#include "ingame_ui/hud/WidMoveDistance.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/ProgressBar.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "world/track/RoadPathChecker.h"
#include "world/track/TrackManager.h"

namespace pimlo {

DESCRIBE(WidMoveDistance) { FIELDS(shape, progressBar); }

void WidMoveDistance::Awake() {
    shape->SetActive(false);
    ShowValue(0);
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::ROAD_PATH_INIT, this, &WidMoveDistance::OnRoadPathInit);
    G::ED->AddEventListener(PimloEventType::BATTERY_REVIVE_SHOW, this, &WidMoveDistance::OnBatteryReviveShow);
}

void WidMoveDistance::OnRoadPathInit(EGameEvent& e) {
    roadPathChecker = e.roadPathChecker;
    car = e.carControl;
    const auto& points = roadPathChecker->PathList();
    legs.clear();
    float total = 0;
    engine::Vec3 before = car->ctlGame->mgrTrack->StartSignTransform()->Position();
    for (const auto& point : points) {
        legs.push_back({glm::distance(before, point.position), total, 0});
        total += legs.back().length;
        before = point.position;
    }
    for (Leg& leg : legs) {
        // Turns blocks into fractions. Legs of 30 and 70 blocks start at 0 and 0.3, with parts of
        // 0.3 and 0.7. The minimum of 1 prevents a division by zero.
        leg.start /= std::max(total, 1.f);
        leg.part = leg.length / std::max(total, 1.f);
    }
    shape->SetActive(true);
}

/// Never shows the bar completely empty or full.
void WidMoveDistance::ShowValue(float value) { progressBar->SetValue(std::clamp(value, 0.02f, 0.98f)); }

void WidMoveDistance::Update() {
    if (!car || !roadPathChecker) return;
    const Leg& leg = legs[std::size_t(roadPathChecker->PathIdx())];
    const float left = glm::distance(car->Owner().Position(), roadPathChecker->Position());
    // With 35 of 70 blocks left on that second leg, `driven` is 0.5 and the bar shows 0.3 + 0.5 *
    // 0.7 = 0.65. A leg without length counts as driven.
    const float driven = leg.length > 0 ? (leg.length - left) / leg.length : 1;
    ShowValue(leg.start + driven * leg.part);
}

/// A revived car begins its current leg anew.
void WidMoveDistance::OnBatteryReviveShow(EGameEvent&) {
    if (roadPathChecker) ShowValue(legs[std::size_t(roadPathChecker->PathIdx())].start);
}

}  // namespace pimlo
