/*
 * Switches between stopping the car and letting it go, according to Game::carPaused. While the car
 * is held, the sign looks pressed and has a larger trigger; the next tap or the PAUSE_END event
 * brings back the usual look and size.
 */
#include "hazards/signs/SignPause.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"

namespace pimlo {

DESCRIBE(SignPause) {}

void SignPause::Awake() {
    SignBase::Awake();
    // Taken before the first change, so that SetHolding(false) can restore it.
    if (const auto* box = Owner().Get<engine::BoxCollider>()) sizeOrig = box->Size();
    if (G::ED) G::ED->AddEventListener(PimloEventType::PAUSE_END, this, &SignPause::OnPauseEnd);
}

void SignPause::OnSignAction(CarActor& car) {
    touchCount++;
    const bool stops = !Game::carPaused;
    SetHolding(stops);
    car.OnSign_Pause(stops);
}

/// Also called when a car that has died here continues somewhere else.
void SignPause::OnPauseEnd(EActionEvent&) { SetHolding(false); }

void SignPause::SetHolding(bool on) {
    // Only width and depth become 1.5; the height stays.
    if (auto* box = Owner().Get<engine::BoxCollider>()) box->SetSize(on ? engine::Vec3(1.5f, sizeOrig.y, 1.5f) : sizeOrig);
    ChangeActionState(on ? 0 : -1);
}

}  // namespace pimlo
