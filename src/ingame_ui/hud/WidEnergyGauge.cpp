#include "ingame_ui/hud/WidEnergyGauge.h"
#include <algorithm>
#include <cmath>
#include <utility>
#include "core/Game.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Widget.h"
#include "modes/motion/states/EnergyParam.h"

namespace pimlo {

static constexpr float HEART = float(EnergyParam::HEART_ONE) / EnergyParam::ENERGY_LIMIT;

DESCRIBE(WidEnergyGauge) { FIELDS(barCurr, barDecr, barIncr, barBase, ground, widEnergyLowAlert, widEnergyEmptyAlert); }

void WidEnergyGauge::Awake() {
    widEnergyLowAlert->SetActive(false);
    widEnergyEmptyAlert->SetActive(false);
    Owner().SetActive(false);
}

void WidEnergyGauge::Init(float now, float limit) {
    Owner().SetActive(true);
    shown = energy = now;
    barCurr->SetValue(now);
    barBase->SetValue(limit);
    // The width in the template is that of all nine hearts.
    const float hearts = barBase->Owner().Get<engine::Widget>()->size.x;
    ground->size.x += hearts * (limit - std::exchange(room, limit));
    ground->RulesChanged();
}

void WidEnergyGauge::SetEnergy(float to) {
    if (shown == energy) shown = to;
    energy = to;
    Draw();
}

/// Also runs in a pause, so that the bar finishes its last change.
void WidEnergyGauge::Update() {
    if (shown == energy) return;
    const float step = speed * engine::world.deltaTime;
    shown = std::clamp(energy, shown - step, shown + step);
    Draw();
}

void WidEnergyGauge::Draw() {
    barCurr->SetValue(std::min(shown, energy));
    barDecr->SetValue(shown > energy ? shown : 0);
    barIncr->SetValue(shown < energy ? energy : 0);
    const bool isLow = Game::carEnergy == EnergyParam::HEART_ONE;
    if (isLow == energyLowAlertEnabled) return;
    energyLowAlertEnabled = isLow;
    widEnergyLowAlert->SetActive(isLow);
}

void WidEnergyGauge::SetDamage(float left) { Follow(left, left + HEART); }
void WidEnergyGauge::SetCharge(float left) { Follow(left, left - HEART); }

/// Starts the animation of a change, always from one heart away. If the bar is still moving, it goes on from where it is.
void WidEnergyGauge::Follow(float to, float from) {
    constexpr float duration = 0.9f;  // seconds
    if (shown == energy) shown = from;
    energy = to;
    speed = std::max(HEART, std::abs(energy - shown)) / duration;
}

void WidEnergyGauge::ToggleEnergyEmptyAlert(bool on) {
    if (on == energyEmptyAlertEnabled) return;
    energyEmptyAlertEnabled = on;
    widEnergyEmptyAlert->SetActive(on);
}

}  // namespace pimlo
