#include "hazards/signs/SignBlockAction.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"
#include "modes/car/CarActor.h"

namespace pimlo {

DESCRIBE(SignBlockAction) {}
DESCRIBE(SignDummyBlock) {}

void SignDummyBlock::Awake() {
    SignBase::Awake();
    useTriggerEnter = true;
}

void SignBlockAction::Init(const std::vector<std::string>& config) {
    for (int axis = 0; axis < 3; axis++) {
        const auto read = [&](int i) { return i < int(config.size()) ? engine::ParseFloat(config[std::size_t(i)]).value_or(0) : 0.f; };
        colliderPos[axis] = read(1 + axis);
        colliderSize[axis] = read(4 + axis);
    }
}

void SignBlockAction::Awake() {
    SignBase::Awake();
    useTriggerEnter = useTriggerExit = true;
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
