/*
 * Connects the button with the car's ability. Init() picks the recharge display that fits the
 * ability, and UpdateStatus() then has to be called regularly, because it alone makes the button
 * touchable. A touch goes through OnPress() to FireAction(), which checks the state again before
 * the car uses the ability.
 */
#include "ingame_ui/hud/BtnSkill.h"
#include "core/Game.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/tween/UiTween.h"
#include "hazards/abilities/AbilityBase.h"
#include "ingame_ui/hud/WidAbility.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"

namespace pimlo {

DESCRIBE(BtnSkill) {
    FIELDS(btn, widArsCount, widArsTime, widArsComboMax, widArsComboCount, widArsEffect, widBtnFullCharge, widEffectUseAbs);
}

void BtnSkill::Awake() {
    col = Owner().Get<engine::BoxCollider>();
    // No touches until UpdateStatus() finds the ability available.
    col->SetEnabled(false);
    widBtnFullCharge->SetActive(false);
}

void BtnSkill::Init(GameModeBase& game, AbilityBase* of) {
    ctlGame = &game;
    // The car is taken over once, so the game needs to have it before this call.
    ctlCar = game.ctlCar;
    ability = of;
    Owner().SetActive(ability);
    widEffectUseAbs->SetActive(false);
    widArsEffect->Init();
    widArsStatus = ability ? ChooseStatus() : nullptr;
    if (widArsStatus) widArsStatus->Init(ability->Count());
}

// Needs a non-null ability. Null is a valid result and means that the ability shows no recharge.
WidAbilityRecharge* BtnSkill::ChooseStatus() const {
    switch (ability->RechargeType()) {
        case TYPE_ABILITY_RECHARGE::none:
            return nullptr;
        case TYPE_ABILITY_RECHARGE::time:
            return widArsTime.Get();
        case TYPE_ABILITY_RECHARGE::comboCount:
            return widArsComboCount.Get();
        case TYPE_ABILITY_RECHARGE::comboMax:
            return widArsComboMax.Get();
        default:
            return widArsCount.Get();
    }
}

void BtnSkill::UpdateStatus() {
    if (!ability) return;
    if (widArsStatus) widArsStatus->UpdateStatus(ability->Count(), ability->Progress());
    widArsEffect->UpdateEmission(ability->Progress());
    widBtnFullCharge->SetActive(ability->Available());
    col->SetEnabled(ability->Available());
}

void BtnSkill::Toggle(bool on) {
    if (btn) btn->SetEnabled(on);
}

void BtnSkill::OnPress(bool isDown) {
    // A missing `btn` does not count as switched off, so touches still work without it.
    const bool isOff = btn && !btn->IsEnabled();
    if (!isOff && ctlCar && !ctlCar->blockTouch) FireAction(isDown);
}

void BtnSkill::FireAction(bool isDown) {
    if (!isDown || Game::isPaused || !ctlGame || !ctlGame->IsReady()) return;
    // Repeats the check for availability, because this function can also be called without a touch
    // on the collider.
    if (!ctlCar || !ctlCar->isReady || ctlCar->isDead || !ability || !ability->Available()) return;
    ctlCar->UseAbility();
    widEffectUseAbs->SetActive(true);
    // Nothing in this class hides the effect between two uses, so activating it may change
    // nothing. The tweens are therefore run explicitly each time.
    for (engine::UiTween* tween : widEffectUseAbs->GetAllBelow<engine::UiTween>()) tween->Run();
}

}  // namespace pimlo
