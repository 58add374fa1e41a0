#include "hazards/bosses/BossControl.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace pimlo {

DESCRIBE(BossControl) {
    Field("projectile", &BossControl::projectile);
    Field("projectileLimit", &BossControl::projectileLimit);
}

void BossControl::InitPool(engine::Template& to) { projectile = &to; }
void BossControl::LazyStart() {}

}  // namespace pimlo
