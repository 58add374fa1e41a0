/*
 * Sorts a car's abilities into lists by how they are triggered, and runs them. Init() must come
 * first, because most other methods use the fever in `abActive` without a null check. Changes of
 * values run once through ExecuteChangeParam(), automatic abilities in Update(), and the fever
 * with the click abilities in ExecuteActive().
 */
#include "hazards/abilities/AbilityManager.h"
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/text/Json.h"
#include "hazards/abilities/Abilities.h"
#include "modes/car/CarActor.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

AbilityManager::AbilityManager(CarControl& ctlCar) : ctlCar(ctlCar) {}
// Defined here because deleting the abilities needs the full AbilityBase, which the header only
// declares.
AbilityManager::~AbilityManager() = default;

void AbilityManager::Init(int rechargeType, float rechargeParam) {
    abActive = std::make_unique<ABFever>();
    abActive->ars = AbilityRechargeStrategy::Create(TYPE_ABILITY_RECHARGE(rechargeType), rechargeParam, *ctlCar.ctlParam);
    abActive->Init(*this);
}

void AbilityManager::Create(const engine::JsonValue& record) {
    std::unique_ptr<AbilityBase> ability = AbilityBase::Create(record, *ctlCar.ctlParam);
    if (!ability) return engine::Log::Warn("[PIMLO::AbilityManager] AbilityManager:: {}", record.Write());
    ability->Init(*this);
    const bool isChange = ability->actionType == TYPE_ABILITY_ACTION::changeParam;
    // The action is tested before the use type, so a changeParam ability lands in its own list
    // whatever its use type.
    List* list = isChange                                          ? &abChangeParamList
                 : ability->useType == TYPE_ABILITY_USE::click     ? &abClickList
                 : ability->useType == TYPE_ABILITY_USE::automatic ? &abAutoList
                                                                   : nullptr;
    if (!list) return;  // no other list fits, so it would never be used
    engine::Log::Info("[PIMLO::AbilityManager] Create:: {}", ability->ToString());
    list->push_back(std::move(ability));
}

void AbilityManager::SetFullCharge() {
    abActive->SetFullCharge();
    for (auto& ability : abClickList) ability->SetFullCharge();
}

void AbilityManager::ExecuteChangeParam() {
    for (auto& ability : abChangeParamList) ability->Execute();
}

void AbilityManager::Update() {
    // A fever that recharges by time stops during a pause, and the automatic and click abilities
    // stop with it.
    if (Game::carPaused && abActive->RechargeType() == TYPE_ABILITY_RECHARGE::time) return;
    for (auto& ability : abAutoList) {
        if (ability->Update()) ability->Execute();
    }
    abActive->Update();
    for (auto& ability : abClickList) ability->Update();
}

void AbilityManager::ExecuteActive() {
    // The cast is unchecked: this may only be called if the car is a CarActor.
    static_cast<CarActor&>(ctlCar).ctlLogger->AddActionSpecial(ctlCar.Position(), abActive->actionType);
    abActive->Execute();
    for (auto& ability : abClickList) ability->Execute();
}

void AbilityManager::CancelActive() {
    abActive->Cancel();
    for (auto& ability : abClickList) ability->Cancel();
}

void AbilityManager::BeginPerfectActions() {
    float& chance = ctlCar.ctlParam->setting->actionPerfectProb;
    // Only the first of several overlapping calls saves the value. With 0.2, two calls leave 1;
    // the first end keeps it, the second restores 0.2. ExecuteChangeParam() can change the same
    // value, so it must not run in between, or its change would be lost.
    if (perfectCount++ == 0) probOrig = std::exchange(chance, 1);
}
void AbilityManager::EndPerfectActions() {
    if (--perfectCount == 0) ctlCar.ctlParam->setting->actionPerfectProb = probOrig;
}

}  // namespace pimlo
