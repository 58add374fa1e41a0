#include "world/track/RoadPathChecker.h"
#include <algorithm>
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/SceneObject.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "world/track/TrackManager.h"

namespace pimlo {

RoadPathChecker::RoadPathChecker(CarControl& car, std::string_view roadPath) : ctlCar(&car), pathList(ReadRoadPath(roadPath)) {
    if (pathList.empty()) return;
    targetPos = pathList[0].position;
    targetRot = Constants::ROTATIONS[std::size_t(pathList[0].heading)];
    if (car.isActor) G::DispatchEvent(EventCreator::RoadPathInit(int(pathList.size()), &car, this));
}

void RoadPathChecker::Update(engine::Vec3 position) {
    if (!pathList.empty()) dist = glm::distance(position, targetPos);
}

/// Short cuts leave points out. But a way may lead over itself, and end where it began: what lies more than half of it ahead has been
/// passed before, or is the goal of a race that has only just begun. A boss is gone round again and again.
void RoadPathChecker::Reach(int point) {
    const int all = int(pathList.size());
    if (all > 0 && (point - idx + all) % all <= all / 2) SetPathIndex(point + 1);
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
    if (ctlCar->isActor) G::DispatchEvent(EventCreator::ArriveToRoadPath(idx));
}

void RoadPathChecker::Reset(int roadPathIndex) { SetPathIndex(roadPathIndex); }

float RoadPathChecker::Score() const { return pathList.empty() ? 0 : dist + float(int(pathList.size()) - idx) * 100; }

}  // namespace pimlo
