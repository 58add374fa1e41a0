#include "hazards/obstacles/ObstacleControl.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(ObstacleControl) {
    Field("loop", &ObstacleControl::loop);
    Field("useAnimation", &ObstacleControl::useAnimation);
    Field("anim", &ObstacleControl::anim);
    Field("aniSpeed", &ObstacleControl::aniSpeed);
    Field("aniDelay", &ObstacleControl::aniDelay);
    Field("aniDuration", &ObstacleControl::aniDuration);
    Field("useShooting", &ObstacleControl::useShooting);
    Field("projectile", &ObstacleControl::projectile);
    Field("pivot", &ObstacleControl::pivot);
    Field("shootDelay", &ObstacleControl::shootDelay);
    Field("shootDuration", &ObstacleControl::shootDuration);
    Field("particle", &ObstacleControl::particle);
}

void ObstacleControl::InitPool(engine::Template& to) { projectile = &to; }
void ObstacleControl::LazyStart() {}
void ObstacleControl::OnSignTriggerToggle(bool) {}

}  // namespace pimlo
