#include "world/track/RoadPathChecker.h"
#include <algorithm>
#include <cmath>
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/SceneObject.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "world/track/TrackManager.h"

namespace pimlo {

static float Length(engine::Vec3 way) { return std::hypot(way.x, way.z); }  // jumps bring nobody closer

RoadPathChecker::RoadPathChecker(CarControl& car, std::string_view roadPath) : ctlCar(&car), pathList(ReadRoadPath(roadPath)) {
    if (pathList.empty()) return;
    targetPos = pathList[0].position;
    targetRot = Constants::ROTATIONS[std::size_t(pathList[0].heading)];
    at = car.Position();
    left = Length(targetPos - at);
    if (car.isActor) G::DispatchEvent(EventCreator::RoadPathInit(int(pathList.size()), &car, this));
}

/// On a short way no points lie. There it counts how far the car would have come on the long one.
void RoadPathChecker::Update(engine::Vec3 position) {
    if (pathList.empty()) return;
    constexpr float leap = 1;  // back to where it died
    const float step = Length(position - at);
    at = position;
    left = step > leap ? Length(targetPos - at) : left - step;
}

/// Short cuts leave points out. But a way may lead over itself, and end where it began: what lies more than half of it ahead has been
/// passed before, or is the goal of a race that has only just begun. A boss is gone round again and again.
void RoadPathChecker::Reach(int point) {
    const int all = int(pathList.size());
    if (point >= all || (point - idx + all) % all > all / 2) return;
    // Where the road crosses itself, the other one's points are none of this car's.
    const int heading = ToDirIndex(ctlCar->Owner().Rotation());
    const auto leadsAcross = [&](int leg) { return (pathList[std::size_t(leg)].heading - heading) % 2 != 0; };
    if (!leadsAcross(point) || (point > 0 && !leadsAcross(point - 1))) SetPathIndex(point + 1);
}

void RoadPathChecker::SetPathIndex(int index) {
    if (pathList.empty()) return;
    idx = std::clamp(index, 0, int(pathList.size()) - 1);
    const RoadPathPoint& point = pathList[std::size_t(idx)];
    targetPos = point.position;
    targetRot = Constants::ROTATIONS[std::size_t(point.heading)];
    // A car drives on through the gate: behind it lies the last target.
    const engine::SceneObject* finish =
        ctlCar->ctlGame && ctlCar->ctlGame->mgrTrack ? ctlCar->ctlGame->mgrTrack->FinishSignTransform() : nullptr;
    if (finish && ToRound(finish->Position()) == ToRound(targetPos)) {
        const auto heading = std::size_t(ToDirIndex(finish->Rotation()));
        targetPos += Constants::DIRECTIONS[heading];
        targetRot = Constants::ROTATIONS[heading];
    }
    left = Length(targetPos - at);
    if (ctlCar->isActor) G::DispatchEvent(EventCreator::ArriveToRoadPath(idx));
}

void RoadPathChecker::Reset(int roadPathIndex) { SetPathIndex(roadPathIndex); }

float RoadPathChecker::Score() const {
    const int all = int(pathList.size());
    if (all == 0) return 0;
    int next = idx;
    float way = left;
    for (; way < 0 && next + 1 < all; next++)
        way += Length(pathList[std::size_t(next) + 1].position - pathList[std::size_t(next)].position);
    return std::max(way, 0.f) + float(all - next) * 100;
}

}  // namespace pimlo
