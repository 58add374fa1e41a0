/*
 * Implements how the strategies charge: ArsTime in the frame update, the others by listening to
 * combo or battery events. Init() must run before events can reach a strategy. Most handlers ask
 * CanCharge() first, so they ignore what happens during a cooldown or while a use is ready.
 */
#include "hazards/abilities/RechargeStrategies.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/base/Log.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"

namespace pimlo {

using enum PimloEventType;

// ---- time

void ArsTime::Update() {
    // Comes first, so that a cooldown ending in this frame lets charging begin in the same frame.
    AbilityRechargeStrategy::Update();
    constexpr float standing = 0.0001f;  // blocks in a frame
    if (!CanCharge() || Game::carMovedDistance <= standing) return;
    elapsed += Game::DeltaTime();
    // `elapsed` keeps its value until Use() clears it, so Progress() stays full while the use
    // waits.
    if (elapsed >= duration) count = 1;
}

// ---- combos

void ArsCombo::Init(engine::Callback<> onEnd) {
    AbilityRechargeStrategy::Init(onEnd);
    // OnCombo() is virtual, so this one registration reaches the handler of the derived class.
    G::ED->AddEventListener(COMBO, this, &ArsCombo::OnCombo);
}

void ArsComboCount::OnCombo(EActionEvent&) {
    // With 5 steps, the fifth counted event charges. CanCharge() stands first, so other events do
    // not raise the counter.
    if (CanCharge() && ++comboCount >= steps) count = 1;
}

/// Also counts during a cooldown, so that no step is lost.
void ArsComboMax::OnCombo(EActionEvent& e) {
    comboCount = e.combo;
    // With 10 steps, lengths 10 and 20 charge, while 15 does not. A second 10 is ignored until
    // Use() clears `comboLast`.
    if (e.combo <= comboLast || e.combo % steps != 0) return;
    count = 1;
    comboLast = e.combo;
}

void ArsComboFail::Init(engine::Callback<> onEnd) {
    AbilityRechargeStrategy::Init(onEnd);
    G::ED->AddEventListener(COMBO, this, &ArsComboFail::OnCombo);
    G::ED->AddEventListener(COMBO_FAIL, this, &ArsComboFail::OnComboFail);
}

void ArsComboFail::OnCombo(EActionEvent& e) { comboLast = e.combo; }

void ArsComboFail::OnComboFail(EActionEvent& e) {
    if (!CanCharge()) return;
    engine::Log::Info("[PIMLO::ArsComboFail] OnEvent_ActionCombo: {} / las={} / cond={}", e.combo, comboLast, comboCond);
    // Compares the length noted by OnCombo(); the one in this event is just logged. With a
    // condition of 10, a last length of 12 charges and 9 does not.
    if (comboLast < comboCond) return;
    count = 1;
    comboLast = -1;
}

// ---- energy

void ArsHeartRemain::Init(engine::Callback<> onEnd) {
    AbilityRechargeStrategy::Init(onEnd);
    for (PimloEventType type : {BATTERY_CHARGE, BATTERY_DAMAGE}) G::ED->AddEventListener(type, this, &ArsHeartRemain::OnBattery);
}

void ArsHeartRemain::OnBattery(EBatteryEvent&) {
    if (!CanCharge()) return;
    heartRemain = Game::carEnergy;
    // Needs an exact match: with a condition of 1, a drop from 2 to 0 does not charge.
    if (heartRemain == heartCond) count = 1;
}

void ArsHeartUse::Init(engine::Callback<> onEnd) {
    AbilityRechargeStrategy::Init(onEnd);
    for (PimloEventType type : {BATTERY_CHARGE, BATTERY_DAMAGE}) G::ED->AddEventListener(type, this, &ArsHeartUse::OnBattery);
}

void ArsHeartUse::OnBattery(EBatteryEvent&) { CheckEnergy(); }

void ArsHeartUse::CheckEnergy() {
    heartRemain = Game::carEnergy;
    // Strictly more than the price: at a price of 2, energy 3 gives one use and energy 2 gives
    // none.
    count = heartCond < heartRemain;
}

void ArsHeartUse::Use() {
    count = heartRemain = 0;
    // A free use is spent first and returns before any energy is taken.
    if (freeCount > 0) {
        freeCount -= 1;
        return;
    }
    // Paid before the event goes out, so that listeners find the energy already reduced.
    ctlParam.energy->Incr(-heartCond);
    G::DispatchEvent(EventCreator::BatteryDamageEvent(heartCond));
}

void ArsHeartUse::OnEnd() {
    AbilityRechargeStrategy::OnEnd();
    // Use() has set `count` to 0, and this makes the ability ready again if the energy suffices.
    CheckEnergy();
}

}  // namespace pimlo
