#pragma once
#include <functional>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

/// Walks a model along the points of a map's path, at constant speed and on the ground. Points are known by their path order, which counts
/// from 1. Only one model can walk at a time: a new walk stops the running one.
class StageMapCharacterMover : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    using Points = std::vector<engine::Vec3>;

    /// Puts the model on a point, facing the next one.
    void Init(engine::SceneObject& model, int pathOrder, const Points& allPathPosList);
    void ChangeCharacter(engine::SceneObject& to) { character = &to; }

    /// `duration` is the time for the whole walk, in seconds. If the model is at the end already, `onMoveEnd` is called a moment later.
    void Move(std::vector<int> targetPathOrderList, Points targetPathPosList, bool immediately, float duration,
              std::function<void(int)> onArriveAtPath, Action onMoveEnd);
    void StopMoving();

private:
    /// Each list has an entry for every point.
    struct MoveParam {
        std::vector<int> targetPathOrderList;
        Points targetPathPosList;
        Points targetPathDirList;                   // direction to face from there on
        std::vector<float> targetPathDistanceList;  // from the start, without heights
        std::function<void(int)> onArriveAtPath;
        Action onMoveEnd;
    };
    void MeasureWay();
    void OnUpdateMove(float curMoveDistance);
    void OnCompleteMove();
    void OnArriveAtPath(std::size_t index);
    void StandOnGround();

    std::size_t targetPathIndex = 0;  // the next point to reach
    int curPathOrder = 0;
    float oldMoveDistance = 0;
    engine::Ref<engine::SceneObject> character;
    MoveParam moveParam;
};

}  // namespace pimlo
