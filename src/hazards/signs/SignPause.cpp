#include "hazards/signs/SignPause.h"
#include "core/Game.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"

namespace pimlo {

DESCRIBE(SignPause) {}

void SignPause::Awake() {
    SignBase::Awake();
    if (const auto* box = Owner().Get<engine::BoxCollider>()) sizeOrig = box->Size();
}

void SignPause::OnSignAction(CarActor& car) {
    touchCount++;
    const bool stops = !Game::carPaused;
    SetHolding(stops);
    car.OnSign_Pause(stops);
}

void SignPause::SetHolding(bool on) {
    if (auto* box = Owner().Get<engine::BoxCollider>()) box->SetSize(on ? engine::Vec3(1.5f, sizeOrig.y, 1.5f) : sizeOrig);
    ChangeActionState(on ? 0 : -1);
}

}  // namespace pimlo
