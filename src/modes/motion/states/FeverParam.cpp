/*
 * Runs the fever of the player's car and mirrors recorded fevers on ghosts. Use() starts a timed
 * fever and announces it, Update() counts it down, and Reset() ends it and announces that. Ghosts
 * are switched by Toggle() instead, without events or countdown.
 */
#include "modes/motion/states/FeverParam.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "engine/math/Math.h"
#include "modes/car/CarActionRecevier.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

float FeverParam::Use() {
    CarSetting& setting = *ctlParam.setting;
    const float booster = std::exchange(setting.boosterFeverDuration, 0);  // only for the first fever
    return Use(booster > 0 ? booster : setting.feverDuration, setting.feverSpeedMax);
}

// A fever started during another one replaces it: `elapsed` restarts at 0 and the remaining time
// is not added. The returned seconds include FeverTimeScale().
float FeverParam::Use(float seconds, float topSpeed) {
    const CarSetting& setting = *ctlParam.setting;
    active = true;
    speedMax = setting.FeverSpeedScale() * topSpeed;
    acc = setting.feverAcc;
    duration = setting.FeverTimeScale() * seconds;
    elapsed = 0;
    auto& car = static_cast<CarActionRecevier&>(ctlParam.ctlCar);  // always the player's car: ghosts use Toggle()
    car.ctlLogger->AddActionFever(car.Position());
    G::DispatchEvent(EventCreator::FeverStartEvent(car.Position(), duration));
    G::DispatchEvent(EventCreator::CarParamChangeEvent("fever", true));
    return duration;
}

void FeverParam::Update() {
    // A ghost's fever does not run out here; it lasts until Toggle(false) or Reset().
    if (!ctlParam.isActor || !active) return;
    elapsed += Game::DeltaTime();
    if (elapsed >= duration) Reset();
}

void FeverParam::Reset() {
    // Events are sent only if a fever was really running, so Reset() can be called at any time.
    if (!std::exchange(active, false) || !ctlParam.isActor) return;
    G::DispatchEvent(EventCreator::FeverEndEvent());
    G::DispatchEvent(EventCreator::CarParamChangeEvent("fever", false));
}

void FeverParam::Toggle(bool on) {
    active = on;
    duration = on ? 10 : 0;
    if (!on) return;
    elapsed = 0;
    speedMax = ctlParam.setting->feverSpeedMax;
    acc = ctlParam.setting->feverAcc;
}

// After 2 of 8 seconds this is 0.75. Testing `active` first also avoids dividing by the duration
// of 0 that Toggle(false) leaves.
float FeverParam::Percent() const { return active ? 1 - engine::Clamp01(elapsed / duration) : 0; }

}  // namespace pimlo
