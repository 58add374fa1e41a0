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

static float Length(engine::Vec3 way) { return std::hypot(way.x, way.z); }  // horizontal only: jumping is no progress

RoadPathChecker::RoadPathChecker(CarControl& car, std::string_view roadPath) : ctlCar(&car), pathList(ReadRoadPath(roadPath)) {
    if (pathList.empty()) return;
    targetPos = pathList[0].position;
    targetRot = Constants::ROTATIONS[std::size_t(pathList[0].heading)];
    at = car.Position();
    left = Length(targetPos - at);
    if (car.isActor) G::DispatchEvent(EventCreator::RoadPathInit(int(pathList.size()), &car, this));
}

/// Subtracts the distance driven instead of measuring the distance to the target. Short cuts have no points, so a car on one is ranked as
/// if it had driven as far on the regular road.
void RoadPathChecker::Update(engine::Vec3 position) {
    if (pathList.empty()) return;
    constexpr float leap = 1;  // blocks in one frame; a longer step means that the car was moved back after its death
    const float step = Length(position - at);
    at = position;
    left = step > leap ? Length(targetPos - at) : left - step;
}

/// Points may be skipped, because short cuts leave them out. But the path can cross itself and end where it began, so a point more than
/// half of the path ahead is ignored: the car has passed it before, or it is the finish of a race that has just started. The distance wraps
/// around because boss stages are driven in circles.
void RoadPathChecker::Reach(int point) {
    const int all = int(pathList.size());
    if (point >= all || (point - idx + all) % all > all / 2) return;
    // Where the road crosses itself, ignore the points of the crossing part.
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
    // The car drives on through the finish gate, so the last target lies one block behind it.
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
