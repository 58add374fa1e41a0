#include "hazards/abilities/AbilityManager.h"

namespace pimlo {

AbilityManager::AbilityManager(CarControl& ctlCar) : ctlCar(ctlCar) {}
void AbilityManager::Init(int, float) {}
void AbilityManager::Create(const engine::JsonValue&) {}
void AbilityManager::SetFullCharge() {}
void AbilityManager::ExecuteChangeParam() {}
void AbilityManager::Update() {}
void AbilityManager::ExecuteActive() { static_cast<void>(ctlCar); }
void AbilityManager::CancelActive() {}

}  // namespace pimlo
