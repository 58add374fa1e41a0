/*
 * Turns the waypoints into a tween in Start() and sets its time by hand in Move(). A hit can
 * therefore hold the obstacle simply by adding no time.
 */
#include "hazards/obstacles/moving/ObstacleMovingPathParam.h"
#include <algorithm>
#include "engine/motion/Sequence.h"
#include "engine/scene/SceneObject.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleRoutes.h"

namespace pimlo {

using engine::LoopKind;
using engine::PathKind;

void ObstacleMovingPathParam::Start() {
    elapsed = pauseDuration = 0;
    pathTween = nullptr;
    const auto* route = obs.Owner().Get<WaypointPath>();
    if (!route) return;
    static_assert(int(LoopKind::backAndForth) == int(TYPE_LOOP::Yoyo) && int(PathKind::catmullRom) == int(TYPE_PATH::CatmullRom));
    pathTween = std::make_shared<engine::Sequence>();
    // Loop counts of zero and below are all passed on as -1.
    pathTween->SetLoops(route->loopCount > 0 ? route->loopCount : -1, LoopKind(route->loopType));
    pathTween->Insert(0, engine::Tween::Path(obs.Owner(), route->points, PathKind(route->pathType), route->duration));
}

void ObstacleMovingPathParam::Move(float seconds) {
    if (pauseDuration > 0) {
        // The frame that ends the pause does not move the obstacle either; its spare time is
        // dropped.
        pauseDuration -= seconds;
        return;
    }
    if (!pathTween) return;
    elapsed = std::min(elapsed + seconds, pathTween->Length());
    pathTween->SetElapsed(elapsed);
}

}  // namespace pimlo
