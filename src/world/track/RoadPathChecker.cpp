/*
 * Follows one car along the parsed road path. The constructor aims at point 0, SetPathIndex()
 * moves the target on when a trigger is touched or the car revives, and Update() measures the
 * distance from which Score() ranks the cars. Events go out only for a car with isActor set. With
 * an empty path the methods do nothing and the score stays 0.
 */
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

void RoadPathChecker::SetPathIndex(int index) {
    if (pathList.empty()) return;
    // The trigger of the last point asks for one index too many: with 5 points, 5 becomes 4.
    idx = std::clamp(index, 0, int(pathList.size()) - 1);
    const RoadPathPoint& point = pathList[std::size_t(idx)];
    targetPos = point.position;
    targetRot = Constants::ROTATIONS[std::size_t(point.heading)];
    // The car drives on through the finish gate, so the last target lies one block behind it.
    const engine::SceneObject* finish =
        ctlCar->ctlGame && ctlCar->ctlGame->mgrTrack ? ctlCar->ctlGame->mgrTrack->FinishSignTransform() : nullptr;
    // Compares rounded positions, so that small differences between the gate and the path point do
    // not matter.
    if (finish && ToRound(finish->Position()) == ToRound(targetPos)) {
        const auto heading = std::size_t(ToDirIndex(finish->Rotation()));
        targetPos += Constants::DIRECTIONS[heading];
        targetRot = Constants::ROTATIONS[heading];
    }
    if (ctlCar->isActor) G::DispatchEvent(EventCreator::ArriveToRoadPath(idx));
}

void RoadPathChecker::Reset(int roadPathIndex) { SetPathIndex(roadPathIndex); }

// With 5 points, index 2 and 7 blocks left, the score is 7 + 3 * 100 = 307. The cast to int keeps
// the subtraction signed.
float RoadPathChecker::Score() const { return pathList.empty() ? 0 : dist + float(int(pathList.size()) - idx) * 100; }

}  // namespace pimlo
