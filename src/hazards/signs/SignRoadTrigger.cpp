/*
 * Counts the car's passes and lets the road sink once hitCountMax is reached. The fall runs as a
 * sequence handed to CTSTween; OnRevive() stops it and puts the road back. The sequence pointer
 * also tells OnRevive() whether there is a fall to undo.
 */
#include "hazards/signs/SignRoadTrigger.h"
#include "core/time/CTSTween.h"
#include "engine/motion/Sequence.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignRoadTrigger) { FIELDS(road, direction, hitCountMax, delay, duration, fallDist); }

bool SignRoadTrigger::IsCorrectDirection(int heading) {
    // On the axis, headings of equal parity match: a sign with heading 1 accepts 1 and 3.
    return direction == TYPE_CHECK_DIRECTION::axis ? heading % 2 == dirIdx % 2 : heading == dirIdx;
}

void SignRoadTrigger::OnSignAction(CarActor&) {
    touchCount++;
    // With hitCountMax 2, the first pass returns here and the second goes on.
    if (++hitCount < hitCountMax) return;
    if (auto* collider = Owner().Get<engine::Collider>()) collider->SetEnabled(false);
    if (road) Fall();
}

void SignRoadTrigger::Fall() {
    home = road->LocalPosition();
    size = road->LocalScale();
    fall = std::make_shared<engine::Sequence>();
    fall->Insert(delay, engine::Tween::Y(*road, road->Position().y - fallDist, duration, engine::Ease::sineOut));
    fall->Insert(delay, engine::Tween::Scale(*road, engine::Vec3(1), duration));
    CTSTween::Add(fall, [](engine::Sequence&) {});
}

void SignRoadTrigger::OnRevive() {
    hitCount = 0;
    if (!fall) return;
    // Stopped first, or the running tweens could move the road again after it is restored.
    CTSTween::Stop(*fall);
    fall = nullptr;
    road->SetLocalPosition(home);
    road->SetLocalScale(size);
    if (auto* collider = Owner().Get<engine::Collider>()) collider->SetEnabled(true);
}

}  // namespace pimlo
