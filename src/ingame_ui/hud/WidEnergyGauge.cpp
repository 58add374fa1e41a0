#include "ingame_ui/hud/WidEnergyGauge.h"
#include <utility>
#include "core/Game.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Widget.h"
#include "engine/ui/tween/Tweens.h"
#include "modes/motion/states/EnergyParam.h"

namespace pimlo {

static constexpr float HEART = float(EnergyParam::HEART_ONE) / EnergyParam::ENERGY_LIMIT;

DESCRIBE(WidEnergyGauge) { FIELDS(barCurr, barDecr, barIncr, barBase, ground, widEnergyLowAlert, widEnergyEmptyAlert, broken); }

/// How far a bar goes in a second, for a way that takes 0.9 s.
static float SpeedFor(float way) { return way / 0.9f; }

void WidEnergyGauge::Awake() {
    widEnergyLowAlert->SetActive(false);
    widEnergyEmptyAlert->SetActive(false);
    if (broken) breaking = broken->GetAllBelow<engine::UiTween>(true);
    Owner().SetActive(false);
}

void WidEnergyGauge::Init(float energy, float limit) {
    Owner().SetActive(true);
    curr = energyBarCurr = energy;
    barCurr->SetValue(curr);
    barBase->SetValue(limit);
    // The template gives the width for all nine.
    const float hearts = barBase->Owner().Get<engine::Widget>()->size.x;
    ground->size.x += hearts * (limit - std::exchange(room, limit));
    ground->RulesChanged();
}

void WidEnergyGauge::SetEnergy(float to) {
    energyBarCurr = to;
    if (state == State::norm) {
        decr = incr = 0;
        curr = to;
    }
    Draw();
}

/// Also while the game stands: what was lost just before drains to its end.
void WidEnergyGauge::Update() {
    if (state == State::norm) return;
    state == State::decr ? Drain() : Grow();
    Draw();
}

void WidEnergyGauge::Drain() {
    incr = 0;
    curr = damageBarTo = energyBarCurr;
    damageBarCurr -= damageBarSpeed * engine::world.deltaTime;
    const bool isDone = damageBarCurr <= energyBarCurr;
    if (isDone) state = State::norm;
    decr = isDone ? 0 : damageBarCurr;
}

void WidEnergyGauge::Grow() {
    decr = 0;
    incr = chargeBarTo = energyBarCurr;
    chargeBarCurr += chargeBarSpeed * engine::world.deltaTime;
    const bool isDone = chargeBarCurr >= energyBarCurr;
    if (isDone) state = State::norm, incr = 0;
    curr = isDone ? energyBarCurr : chargeBarCurr;
}

void WidEnergyGauge::Draw() {
    barCurr->SetValue(curr);
    barDecr->SetValue(decr);
    barIncr->SetValue(incr);
    const bool isLow = Game::carEnergy == EnergyParam::HEART_ONE;
    if (isLow == energyLowAlertEnabled) return;
    energyLowAlertEnabled = isLow;
    widEnergyLowAlert->SetActive(isLow);
}

/// It drops out of the row.
void WidEnergyGauge::Break(float heart) {
    if (!broken) return;
    const float width = barBase->Owner().Get<engine::Widget>()->size.x;
    broken->SetLocalPosition({(heart - 0.5f) * width, 0, 0});
    broken->SetActive(true);
    for (const auto& tween : breaking) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

/// A loss shows as one heart, whatever was lost.
void WidEnergyGauge::SetDamage(float left) {
    Break(left + HEART / 2);
    energyBarCurr = left;  // no refresh comes any more when this was the last one
    switch (state) {
        case State::norm:
            damageBarFrom = damageBarCurr = left + HEART;
            damageBarTo = left;
            damageBarSpeed = SpeedFor(HEART);
            break;
        case State::decr:
            damageBarTo -= HEART;
            damageBarSpeed = SpeedFor(damageBarFrom - damageBarTo);
            break;
        case State::incr:
            chargeBarTo -= HEART;
            if (chargeBarCurr < chargeBarTo) return;  // it still grows, only less far
            damageBarFrom = damageBarCurr = left + (chargeBarCurr - chargeBarTo);
            damageBarTo = left;
            damageBarSpeed = SpeedFor(damageBarFrom - left);
    }
    state = State::decr;
}

void WidEnergyGauge::SetCharge(float left) {
    energyBarCurr = left;
    switch (state) {
        case State::norm:
            chargeBarCurr = left - HEART;
            break;
        case State::incr:
            break;
        case State::decr:
            damageBarTo += HEART;
            if (damageBarCurr >= damageBarTo) return;  // it still drains, only less far
            chargeBarCurr = damageBarCurr;
    }
    state = State::incr;
    chargeBarTo = left;
    chargeBarSpeed = SpeedFor(left - chargeBarCurr);
}

void WidEnergyGauge::ToggleEnergyEmptyAlert(bool on) {
    if (on == energyEmptyAlertEnabled) return;
    energyEmptyAlertEnabled = on;
    widEnergyEmptyAlert->SetActive(on);
}

}  // namespace pimlo
