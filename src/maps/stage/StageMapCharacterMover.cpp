/*
 * Moves a map model along a list of points with one tween, whose value is the distance walked so
 * far. Move measures the way first; OnUpdateMove then compares the value with the measured
 * distances, snaps the model to points it has reached and steps on from there. Arrivals and the
 * end are reported through the callbacks in moveParam, which the next walk replaces.
 */
#include "maps/stage/StageMapCharacterMover.h"
#include <algorithm>
#include <utility>
#include "core/extensions/TransformExtensions.h"
#include "core/scenes/BaseScene.h"
#include "engine/motion/ValueTween.h"
#include "engine/physics/Physics.h"
#include "engine/template/Describe.h"
#include "maps/actors/MapActors.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(StageMapCharacterMover) {}

static constexpr const char* WALK = "Tween_Character_Move";

// Without the height, the model does not tilt on a slope, and climbing does not count as distance.
static Vec3 Flat(Vec3 way) { return {way.x, 0, way.z}; }

void StageMapCharacterMover::Init(engine::SceneObject& model, int pathOrder, const Points& points) {
    character = &model;
    curPathOrder = pathOrder;
    // The model and the order are remembered even so, but the model stays where it is.
    if (pathOrder < 1 || std::size_t(pathOrder) > points.size()) return;  // a stage that this map does not have
    const std::size_t here = std::size_t(pathOrder - 1);
    model.SetPosition(points[here]);
    const bool isLast = here + 1 == points.size();
    // The last point has no next one, so the model looks the way it would have arrived. On a path
    // with a single point it keeps its direction.
    if (!isLast || here > 0) FaceAlong(model, Flat(isLast ? points[here] - points[here - 1] : points[here + 1] - points[here]));
}

void StageMapCharacterMover::StopMoving() {
    targetPathIndex = 0;
    engine::ValueTween::Stop(WALK);
}

void StageMapCharacterMover::Move(std::vector<int> orders, Points points, bool immediately, float duration,
                                  std::function<void(int)> onArrive, Action onMoveEnd) {
    constexpr float MOMENT = 0.2f;
    StopMoving();
    // Nothing to walk: the end is reported after 0.2 seconds, and no arrival is reported.
    if (!character || points.empty() || glm::distance(character->Position(), points.back()) < 0.01f) {
        if (character && !points.empty()) character->SetPosition(points.back());
        StartFreeRoutine(BaseScene::DoAfterDelay(MOMENT, std::move(onMoveEnd)));
        return;
    }
    // The two empty lists are filled by MeasureWay, which appends. `orders` and `points` are read
    // with the same index and need the same length.
    moveParam = {std::move(orders), std::move(points), {}, {}, std::move(onArrive), std::move(onMoveEnd)};
    MeasureWay();
    if (immediately) {
        targetPathIndex = moveParam.targetPathPosList.size() - 1;
        character->SetPosition(moveParam.targetPathPosList.back());
        // A jump reports the last point alone and ends before Move returns.
        OnArriveAtPath(targetPathIndex);
        return OnCompleteMove();
    }
    oldMoveDistance = 0;
    FaceAlong(*character, Flat(moveParam.targetPathPosList.front() - character->Position()));
    engine::ValueTween::Start(Owner(), WALK, 0, moveParam.targetPathDistanceList.back(), duration, engine::Ease::linear,
                              {this, &StageMapCharacterMover::OnUpdateMove}, {this, &StageMapCharacterMover::OnCompleteMove});
}

void StageMapCharacterMover::MeasureWay() {
    const Points& points = moveParam.targetPathPosList;
    Vec3 last = character->Position();
    float distance = 0;
    for (std::size_t i = 0; i < points.size(); i++) {
        // From (0, 0, 0) over (3, 1, 0) to (3, 1, 4) the distances are 3 and 7.
        distance += glm::length(Flat(points[i] - last));
        moveParam.targetPathDistanceList.push_back(distance);
        const bool isLast = i + 1 == points.size();
        moveParam.targetPathDirList.push_back(!isLast ? Flat(points[i + 1] - points[i]) : Flat(points[i] - last));
        last = points[i];
    }
}

void StageMapCharacterMover::OnUpdateMove(float curMoveDistance) {
    const std::vector<float>& distances = moveParam.targetPathDistanceList;
    if (!character || targetPathIndex >= distances.size()) return;
    if (curMoveDistance >= distances[targetPathIndex]) {
        // A slow frame may have passed several: the last of them counts.
        const auto next = std::ranges::upper_bound(distances, curMoveDistance);
        // With distances 3, 7 and 9 and a value of 7.5, the search stops at the 9, so `reached` is
        // 1. The model is put on that point and walks the remaining 0.5 below.
        const std::size_t reached = std::size_t(next - distances.begin()) - 1;
        character->SetPosition(moveParam.targetPathPosList[reached]);
        FaceAlong(*character, moveParam.targetPathDirList[reached]);
        oldMoveDistance = distances[reached];
        targetPathIndex = reached + 1;
        OnArriveAtPath(reached);
        // The callback may have removed the model, so it is checked again.
        if (targetPathIndex == distances.size() || !character) return;
    }
    // The factor is negative, for example 7 - 7.5 = -0.5, so the step goes against Forward(). This
    // sign and the direction that FaceAlong gives the model belong together.
    character->Move(character->Forward() * (oldMoveDistance - curMoveDistance));
    StandOnGround();
    oldMoveDistance = curMoveDistance;
}

/// Only stages and slopes have colliders; between them the model keeps its height.
void StageMapCharacterMover::StandOnGround() {
    // The ray starts above the model and is 2 long, so it also finds ground that lies a little
    // higher than the model, as on the way up a slope.
    const engine::RayHit ground = engine::Physics::Ray(character->Position() + engine::up3, -engine::up3, 2);
    if (ground) SetPositionY(*character, ground.point.y);
}

void StageMapCharacterMover::OnArriveAtPath(std::size_t index) {
    curPathOrder = moveParam.targetPathOrderList[index];
    if (moveParam.onArriveAtPath) moveParam.onArriveAtPath(curPathOrder);
}

void StageMapCharacterMover::OnCompleteMove() {
    targetPathIndex = 0;
    oldMoveDistance = 0;
    // The callback is taken out before the call, so it can start a new walk without its own end
    // callback being lost.
    if (const Action then = std::exchange(moveParam.onMoveEnd, {})) then();
}

}  // namespace pimlo
