#include "hazards/obstacles/moving/ObstacleMovingPathParam.h"
#include <algorithm>
#include <cmath>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/sound/SoundType.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/SceneObject.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleRoutes.h"

namespace pimlo {

using engine::LoopKind;
using engine::PathKind;

void ObstacleMovingPathParam::Start() {
    elapsed = pauseDuration = lap = 0;
    pathTween = nullptr;
    const auto* route = obs.Owner().Get<WaypointPath>();
    if (!route) return;
    static_assert(int(LoopKind::backAndForth) == int(TYPE_LOOP::Yoyo) && int(PathKind::catmullRom) == int(TYPE_PATH::CatmullRom));
    pathTween = std::make_shared<engine::Sequence>();
    pathTween->SetLoops(route->loopCount > 0 ? route->loopCount : -1, LoopKind(route->loopType));
    pathTween->Insert(0, engine::Tween::Path(obs.Owner(), route->points, PathKind(route->pathType), route->duration));
    if (obs.sfxEffectStart == SoundType::None || route->loopType != TYPE_LOOP::Yoyo) return;
    lap = route->duration * 2;
    obs.Owner().ReserveChildren(obs.Owner().ChildCount() + 2);  // its sounds are added as children
}

bool ObstacleMovingPathParam::Return() {
    if (started && pathTween) pathTween->SetElapsed(0);
    started = false;
    return true;
}

void ObstacleMovingPathParam::Move(float seconds) {
    if (pauseDuration > 0) {
        pauseDuration -= seconds;
        return;
    }
    if (!pathTween) return;
    const float before = elapsed;
    elapsed = std::min(elapsed + seconds, pathTween->Length());
    pathTween->SetElapsed(elapsed);
    const auto turns = [this](float time) { return std::floor(time / lap + 0.5f); };
    if (lap > 0 && obs.IsColliderEnabled() && turns(elapsed) > turns(before))
        G::DispatchEvent(EventCreator::PlayAniSoundObstacle(obs.sfxEffectStart, &obs.Owner()));
}

}  // namespace pimlo
