/*
 * Shows the charge of an ability as a bar with an optional count, or as a stream of particles. A
 * recharge widget hides itself in Awake() and needs Init() to appear. From then on its owner
 * pushes the state in; nothing here polls the ability.
 */
#include "ingame_ui/hud/WidAbility.h"
#include <string>
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

namespace pimlo {

DESCRIBE(WidAbilityRecharge) { FIELDS(lblCount, bar); }
DESCRIBE(WidAbilityRechargeCount) {}
DESCRIBE(WidAbilityRechargeTime) {}
DESCRIBE(WidAbilityRechargeComboCount) {}
DESCRIBE(WidAbilityRechargeComboMax) {}
DESCRIBE(WidAbilityFeverParticle) {}

void WidAbilityRecharge::Awake() { Owner().SetActive(false); }

void WidAbilityRecharge::Init(int ready) {
    Owner().SetActive(true);
    UpdateCount(ready);
    bar->SetValue(0);
}

void WidAbilityRecharge::UpdateCount(int ready) {
    // `count` starts at -1, so that the first call writes even a 0.
    if (!lblCount || ready == count) return;
    count = ready;
    lblCount->SetText(std::to_string(count));
}

void WidAbilityRecharge::UpdateStatus(int ready, float progress) {
    UpdateCount(ready);
    bar->SetValue(progress);
}

void WidAbilityFeverParticle::Init() {
    Owner().SetActive(true);
    UpdateEmission(0);
}

/// Up to 10 particles per second while recharging, and the template's full rate (65) when the ability is ready.
void WidAbilityFeverParticle::UpdateEmission(float progress) {
    // Half charged: 0.5 * 10 / 65 = 0.077 of the full rate, thus 5 particles per second.
    Owner().Get<engine::ParticleSystem>()->SetEmission(progress < 1 ? progress * 10 / 65 : 1);
}

}  // namespace pimlo
