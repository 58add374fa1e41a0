/*
 * Turns touches and the space bar into one action: using the sign at the car, or else jumping.
 * Both inputs go through OnPress(), which sets the button's look and filters blocked touches, and
 * then FireAction(), which checks the state of the game. The sign used last is kept in Game, so
 * that Reset() has to clear it.
 */
#include "ingame_ui/hud/BtnJump.h"
#include "core/Game.h"
#include "engine/platform/Input.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/signs/SignPause.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/TeleportParam.h"

namespace pimlo {

DESCRIBE(BtnJump) { FIELDS(btn); }

void BtnJump::Reset() {
    Game::lastTriggeredSign = nullptr;
    pressedKey = false;
}

void BtnJump::Toggle(bool on) {
    SetEnabled(on);
    if (btn) btn->SetEnabled(on);
    pressedKey = false;
}

void BtnJump::OnPress(bool isDown) {
    if (btn) btn->SetLook(isDown ? engine::Button::Look::Pressed : engine::Button::Look::Normal, false);
    // A release passes even while touches are blocked. Otherwise pressedKey would stay set and
    // swallow the next press.
    if (!isDown || (ctlGame && ctlGame->ctlCar && !ctlGame->ctlCar->blockTouch)) FireAction(isDown);
}

void BtnJump::Update() {
    if (!engine::Input::WentDown(engine::Key::Space)) return;
    // Sends press and release in the same frame, so a held space bar counts as one tap.
    OnPress(true);
    OnPress(false);
}

bool BtnJump::CanAct() const {
    if (Game::isPaused || !ctlGame || !ctlGame->IsReady()) return false;
    const CarActor* car = ctlGame->ctlCar.Get();
    return car && car->isReady && !car->isDead && !car->ctlParam->effect->hasTween;
}

void BtnJump::FireAction(bool isDown) {
    if (!isDown) pressedKey = false;  // also in a pause, so that the next tap counts
    if (!isDown || pressedKey || !CanAct()) return;
    pressedKey = true;
    SignBase* sign = Game::triggeredSign.Get();
    const bool letsGo = Game::carPaused && dynamic_cast<SignPause*>(sign);
    // A sign acts on one press only: the first press on it uses the sign, the second one makes the
    // car jump. The exception is a SignPause while the car is paused, which takes each press.
    if (!sign || (Game::lastTriggeredSign == sign && !letsGo)) return DoJump();
    Game::lastTriggeredSign = sign;
    sign->OnSignAction(*ctlGame->ctlCar);
}

void BtnJump::DoJump() {
    CarActor& car = *ctlGame->ctlCar;
    if (!car.JumpAvailable() || car.ctlParam->teleport->active) return;
    const JumpParam& jump = *car.ctlParam->jump;
    // A car that is already jumping, or has a jump counted, gets the multiple jump; the single one
    // is for a fresh start.
    jump.Active() || jump.count > 0 ? car.JumpMulti() : car.JumpSingle();
}

}  // namespace pimlo
