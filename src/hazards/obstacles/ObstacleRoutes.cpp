#include "hazards/obstacles/ObstacleRoutes.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(WaypointPath) {
    Field("isRelative", &WaypointPath::isRelative);
    Field("isClosed", &WaypointPath::isClosed);
    Field("pathType", &WaypointPath::pathType);
    Field("loopCount", &WaypointPath::loopCount);
    Field("loopType", &WaypointPath::loopType);
    Field("duration", &WaypointPath::duration);
    Field("points", &WaypointPath::points);
}

DESCRIBE(ObstacleMovingFollow) { Field("anim", &ObstacleMovingFollow::anim); }
DESCRIBE(ObstacleSpawnTargets) { Field("targets", &ObstacleSpawnTargets::targets); }

}  // namespace pimlo
