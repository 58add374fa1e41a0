#pragma once
#include <string>
#include "core/GameTypes.h"
#include "engine/math/Math.h"

namespace pimlo {

/// The log of one run, which the server gets with its result.
class ActionLogger {
    using Vec3 = engine::Vec3;

public:
    void AddActionTurn(Vec3 pos, ACTION_RESULT result);
    void AddActionFever(Vec3 pos);
    void AddActionDead(Vec3 pos, TYPE_GAMEOVER type);
    void AddActionRevive(Vec3 pos, TYPE_REVIVE type);
    void AddFieldItem(Vec3 pos, TYPE_ITEM type);
    void AddPickable(Vec3 pos);
    void AddNpc(Vec3 pos, bool damaged, bool pressed);
    void AddObstacle(Vec3 pos, bool damaged, int tid);

    std::string Save(bool isClear, const std::string& stageId) const;
    std::string GetCountEx() const;
};

}  // namespace pimlo
