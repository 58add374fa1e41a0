#pragma once
#include <functional>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

/// Walks a model along the points of a map's way, at an even speed and on the ground. Points are counted from 1: their path order.
/// One model walks at a time: another walk ends this one.
class StageMapCharacterMover : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    using Points = std::vector<engine::Vec3>;

    /// Puts the model on a point, with its face to the next one.
    void Init(engine::SceneObject& model, int pathOrder, const Points& allPathPosList);
    void ChangeCharacter(engine::SceneObject& to) { character = &to; }

    /// `duration` is that of the whole walk. Whoever stands at its end already is there a moment later.
    void Move(std::vector<int> targetPathOrderList, Points targetPathPosList, bool immediately, float duration,
              std::function<void(int)> onArriveAtPath, Action onMoveEnd);
    void StopMoving();

private:
    /// Each list has an entry for every point.
    struct MoveParam {
        std::vector<int> targetPathOrderList;
        Points targetPathPosList;
        Points targetPathDirList;                   // where to look from there on
        std::vector<float> targetPathDistanceList;  // from the start, seen from above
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
