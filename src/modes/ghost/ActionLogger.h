#pragma once
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/math/Math.h"

namespace pimlo {

enum class TYPE_ABILITY_ACTION;

/// Log of one run, sent to the server with the result. The position parameters are not stored.
class ActionLogger {
    using Vec3 = engine::Vec3;

public:
    enum class ActionLogType { Turn, Fever, Special, Dead, Revive, FieldItem, Pickable, Npc, Obstacle };

    ActionLogger() { logs.reserve(200); }
    void Add(ActionLogType type, Vec3 pos, int param1, int param2);

    void AddActionTurn(Vec3 pos, ACTION_RESULT result);
    void AddActionFever(Vec3 pos);
    void AddActionSpecial(Vec3 pos, TYPE_ABILITY_ACTION type);
    void AddActionDead(Vec3 pos, TYPE_GAMEOVER type);
    void AddActionRevive(Vec3 pos, TYPE_REVIVE type);
    void AddFieldItem(Vec3 pos, TYPE_ITEM type);
    void AddPickable(Vec3 pos);
    void AddNpc(Vec3 pos, bool damaged, bool pressed);
    void AddObstacle(Vec3 pos, bool damaged, int tid);  // damaged: the obstacle won the contact, not the car

    std::string Save(bool isClear, const std::string& stageId) const;
    std::string GetCountEx() const;  // counts of signs, great, good and bad turns, hits, revives

private:
    struct ActionLogInfo {
        ActionLogType type;
        int param1, param2;
        std::string GetActionKey() const;
    };
    std::vector<ActionLogInfo> logs;
    int signCount = 0, signBadCount = 0, signGoodCount = 0, signPerfectCount = 0;
    int obstacleCount = 0, reviveCount = 0;
};

}  // namespace pimlo
