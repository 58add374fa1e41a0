/*
 * Reads a quest's score, limit and status, and derives the progress from them again after each
 * Init or CopyFrom.
 */
#include "net/records/runs/DQuest.h"
#include "data/tables/TableQuest.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

void DQuest::Init(const engine::JsonValue& quest) {
    ReplyReader in(quest);
    in.Need("id", id);
    in.Read("score", score);
    in.Read("limit", limit);
    in.Read("status", status);
    UpdateProgress();
}

void DQuest::UpdateProgress() {
    // An open quest with 3 of 4 has 0.75. A limit of 0 gives 0 instead of a division by zero.
    if (status != TYPE_QUEST_STATUS::open)
        progress = 1;
    else
        progress = limit != 0 ? float(score) / float(limit) : 0;
}

void DQuest::CopyFrom(const DQuest& other) {
    // A negative value means unknown and must not replace a known one.
    if (other.score >= 0) score = other.score;
    if (other.limit >= 0) limit = other.limit;
    status = other.status;
    UpdateProgress();
}

void DQuest::SetRow(const RowQuest& row) {
    questType = row.questType;
    order = row.order;
    name = row.name;
    qid = row.qid;
    reward = std::make_shared<DReward>(static_cast<TYPE_REWARD>(row.rewardType), row.rewardParam, row.rewardAmount);
}

}  // namespace pimlo
