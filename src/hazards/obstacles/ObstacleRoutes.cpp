/*
 * Lists the fields of three route components for the engine's description macros; there is no
 * behaviour here.
 */
#include "hazards/obstacles/ObstacleRoutes.h"
#include "engine/template/Describe.h"
#include "world/timing/CTSAnimation.h"

namespace pimlo {

DESCRIBE(WaypointPath) { FIELDS(isRelative, isClosed, pathType, loopCount, loopType, duration, points); }

DESCRIBE(ObstacleMovingFollow) { FIELDS(anim); }
DESCRIBE(ObstacleSpawnTargets) { FIELDS(targets); }

}  // namespace pimlo
