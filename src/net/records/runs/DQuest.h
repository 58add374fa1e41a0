#pragma once
#include <memory>
#include <string>
#include "net/records/goods/DReward.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

struct RowQuest;

enum class TYPE_QUEST_STATUS { open = 0, clear = 1, close = 2 };

/// An achievement with the player's progress.
struct DQuest {
    DQuest() = default;
    explicit DQuest(const engine::JsonValue& quest) { Init(quest); }
    void Init(const engine::JsonValue& quest);
    void UpdateProgress();
    void CopyFrom(const DQuest& other);
    explicit DQuest(int id, TYPE_QUEST_STATUS status = TYPE_QUEST_STATUS::open) : id(id), status(status) {}

    /// Takes the remaining data from the table of quests.
    void SetRow(const RowQuest& row);

    int id = 0;
    int questType = 0;
    int order = 0;
    std::string name;
    std::shared_ptr<DReward> reward;
    std::string qid;  // achievement of the games service
    int score = -1;   // score and limit are -1 until known
    int limit = -1;
    float progress = 0;
    TYPE_QUEST_STATUS status = TYPE_QUEST_STATUS::open;
};

}  // namespace pimlo
