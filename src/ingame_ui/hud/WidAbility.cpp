#include "ingame_ui/hud/WidAbility.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(WidAbilityRecharge) {}
DESCRIBE(WidAbilityFeverParticle) {}

void WidAbilityRecharge::Init(int count) {
    Owner().SetActive(true);
    UpdateCount(count);
}

void WidAbilityRecharge::UpdateCount(int) {}
void WidAbilityRecharge::UpdateProgress(float) {}

void WidAbilityFeverParticle::Init() { Owner().SetActive(true); }
void WidAbilityFeverParticle::UpdateEmission(float) {}

}  // namespace pimlo
