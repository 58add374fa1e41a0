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
    if (auto* box = Owner().Get<engine::BoxCollider>()) box->SetSize(stops ? engine::Vec3(1.5f, sizeOrig.y, 1.5f) : sizeOrig);
    ChangeActionState(stops ? 0 : -1);
    car.OnSign_Pause(stops);
}

}  // namespace pimlo
