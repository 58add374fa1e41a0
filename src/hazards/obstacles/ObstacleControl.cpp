#include "hazards/obstacles/ObstacleControl.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(ObstacleControl) {
    FIELDS(loop, useAnimation, anim, aniSpeed, aniDelay, aniDuration, useShooting, projectile, pivot, shootDelay, shootDuration, particle);
}

void ObstacleControl::InitPool(engine::Template& to) { projectile = &to; }
void ObstacleControl::LazyStart() {}
void ObstacleControl::OnSignTriggerToggle(bool) {}

}  // namespace pimlo
