/*
 * Records a run as a list of typed entries and writes it out as text. The specific methods encode
 * their arguments as two numbers and pass them to Add, while separate counters supply GetCountEx.
 * Save turns each entry into a key, lists the keys in order and then counts equal ones. Entries
 * hold neither time nor position, so their order is all that tells when something happened.
 */
#include "modes/ghost/ActionLogger.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "engine/text/Format.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using engine::Format;
using enum ActionLogger::ActionLogType;

/// Added to enumerators in the log.
constexpr int FIRST_KIND = 1000;

void ActionLogger::Add(ActionLogType type, Vec3, int param1, int param2) {
    // Relies on Turn being the first enumerator and Obstacle the last; a type added outside that
    // range would be dropped here.
    if (type < Turn || type > Obstacle) return;
    // Parameters that a type does not use are stored as 0, whatever the caller passed.
    const bool hasNone = type == Fever || type == Pickable, hasBoth = type == Npc || type == Obstacle;
    logs.push_back({type, hasNone ? 0 : param1, hasBoth ? param2 : 0});
}

void ActionLogger::AddActionTurn(Vec3 pos, ACTION_RESULT result) {
    Add(Turn, pos, int(result) + FIRST_KIND, 0);
    ++signCount;
    // The conditional selects the counter itself, so the increment changes that member. The three
    // counters together add up to signCount.
    ++(result == ACTION_RESULT::great ? signPerfectCount : result == ACTION_RESULT::good ? signGoodCount : signBadCount);
}

void ActionLogger::AddActionFever(Vec3 pos) { Add(Fever, pos, 0, 0); }
void ActionLogger::AddActionSpecial(Vec3 pos, TYPE_ABILITY_ACTION type) { Add(Special, pos, int(type) + FIRST_KIND, 0); }
void ActionLogger::AddActionDead(Vec3 pos, TYPE_GAMEOVER type) { Add(Dead, pos, int(type) + FIRST_KIND, 0); }

void ActionLogger::AddActionRevive(Vec3 pos, TYPE_REVIVE type) {
    Add(Revive, pos, int(type) + FIRST_KIND, 0);
    ++reviveCount;
}

void ActionLogger::AddFieldItem(Vec3 pos, TYPE_ITEM type) { Add(FieldItem, pos, int(type) + FIRST_KIND, 0); }
void ActionLogger::AddPickable(Vec3 pos) { Add(Pickable, pos, 0, 0); }

void ActionLogger::AddNpc(Vec3 pos, bool damaged, bool pressed) {
    // The two flags use 1 and 2 in opposite senses: damaged and not pressed gives the key "7|011",
    // undamaged and pressed gives "7|022".
    Add(Npc, pos, damaged ? 1 : 2, pressed ? 2 : 1);
    obstacleCount += damaged;
}

void ActionLogger::AddObstacle(Vec3 pos, bool damaged, int tid) {
    // The 8 or 9 becomes the leading number of the key, where other types have a fixed one: a
    // damaging obstacle with tid 12 gives "8|12".
    Add(Obstacle, pos, damaged ? 8 : 9, tid);
    obstacleCount += damaged;
}

std::string ActionLogger::ActionLogInfo::GetActionKey() const {
    switch (type) {
        case Turn:
            return Format("1|{0}", param1);
        case Fever:
            return "2|1002";
        case Special:
            return Format("3|{0}", param1);
        case Dead:
            return Format("4|{0}", param1);
        case Revive:
            return Format("5|{0}", param1);
        case FieldItem:
            return Format("6|{0}", param1);
        case Pickable:
            return "6|2001";
        case Npc:
            return Format("7|{0:00}{1}", param1, param2);
        case Obstacle:
            return Format("{0}|{1}", param1, param2);
    }
    return {};
}

/// Writes all entries in order, then the number of entries of each kind, in order of first appearance.
std::string ActionLogger::Save(bool isClear, const std::string& stageId) const {
    const int mode = int(Game::gameMode), clear = isClear;
    const int car = G::ME->car ? G::ME->car->pid : 0, pet = G::ME->pet ? G::ME->pet->pid : 0;
    // Both parts begin with the same header of six fields. A missing car or pet is written as 0.
    std::string entries = Format("{0}|{1}|{2}|{3}|{4}|{5}", mode, stageId, clear, G::ME->uid, car, pet), counts = entries;
    std::vector<std::pair<std::string, int>> logCount;
    for (const ActionLogInfo& log : logs) {
        std::string key = log.GetActionKey();
        entries += "@" + key + "|";
        // The search over a plain list keeps the order of first appearance, which a sorted map
        // would lose. The keys 6|2001, 1|1003, 6|2001 are counted as "@6|2001|2@1|1003|1".
        auto known = std::ranges::find(logCount, key, &std::pair<std::string, int>::first);
        if (known != logCount.end())
            ++known->second;
        else
            logCount.emplace_back(std::move(key), 1);
    }
    for (const auto& [key, count] : logCount) counts += Format("@{0}|{1}", key, count);
    return Format("{0}[+]{1}[+]{2}[+]{3}[+]{4}", mode, stageId, clear, entries, counts);
}

std::string ActionLogger::GetCountEx() const {
    return Format("{0},{1},{2},{3},{4},{5}", signCount, signPerfectCount, signGoodCount, signBadCount, obstacleCount, reviveCount);
}

}  // namespace pimlo
