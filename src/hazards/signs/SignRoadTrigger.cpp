#include "hazards/signs/SignRoadTrigger.h"
#include <utility>
#include "core/G.h"
#include "core/time/CTSTween.h"
#include "engine/motion/Sequence.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignRoadTrigger) { FIELDS(road, direction, hitCountMax, delay, duration, fallDist); }

bool SignRoadTrigger::IsCorrectDirection(int heading) {
    return direction == TYPE_CHECK_DIRECTION::axis ? heading % 2 == dirIdx % 2 : heading == dirIdx;
}

void SignRoadTrigger::Awake() {
    SignBase::Awake();
    if (!G::ED) return;
    for (auto type : {PimloEventType::BATTERY_REVIVE_SHOW, PimloEventType::REVIVE})
        G::ED->AddEventListener(type, this, &SignRoadTrigger::Rise);
}

void SignRoadTrigger::OnSignAction(CarActor&) {
    touchCount++;
    if (++hitCount < hitCountMax) return;
    if (auto* collider = Owner().Get<engine::Collider>()) collider->SetEnabled(false);
    if (road) Fall();
}

void SignRoadTrigger::Fall() {
    height = road->Position().y;
    fall = std::make_shared<engine::Sequence>();
    fall->Insert(delay, engine::Tween::Y(*road, height - fallDist, duration, engine::Ease::sineOut));
    fall->Insert(delay, engine::Tween::Scale(*road, engine::Vec3(1), duration));
    CTSTween::Add(fall, {});
}

/// While the game still stands: by the engine's clock.
void SignRoadTrigger::Rise(EGameEvent&) {
    if (!fall || !road) return;
    CTSTween::Stop(*std::exchange(fall, nullptr));
    auto rise = std::make_shared<engine::Sequence>();
    rise->Insert(0, engine::Tween::Y(*road, height, 0.3f, engine::Ease::sineOut));
    rise->Restart();
    hitCount = 0;
    if (auto* collider = Owner().Get<engine::Collider>()) collider->SetEnabled(true);
}

}  // namespace pimlo
