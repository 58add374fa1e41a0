/*
 * Blocks taps between the car's entry and exit by setting and clearing its blockTouch. Init() only
 * stores the box from the map record; Start() applies it to the collider, so Init() has to come
 * first.
 */
#include "hazards/signs/SignBlockAction.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"
#include "world/maps/InfoReader.h"

namespace pimlo {

DESCRIBE(SignBlockAction) {}
DESCRIBE(SignDummyBlock) {}

void SignBlockAction::Init(InfoReader& config) {
    colliderPos = config.Vector(1);
    colliderSize = config.Vector(4);
}

void SignBlockAction::Start() {
    auto* box = Owner().Get<engine::BoxCollider>();
    if (!box) return;
    box->SetCentre(colliderPos);
    box->SetSize(colliderSize);
}

void SignBlockAction::OnSignAction(CarActor& car) {
    touchCount++;
    car.blockTouch = true;
}
void SignBlockAction::OnSignActionEnd(CarActor& car) { car.blockTouch = false; }

}  // namespace pimlo
