/*
 * Copies a quest's table row into its record.
 */
#include "net/records/DQuest.h"

#include "data/tables/TableQuest.h"

namespace pimlo {

void DQuest::SetRow(const RowQuest& row) {
    questType = row.questType;
    order = row.order;
    name = row.name;
    qid = row.qid;
    // Makes a new reward object each time, so a pointer taken before still shows the old reward.
    reward = std::make_shared<DReward>(static_cast<TYPE_REWARD>(row.rewardType), row.rewardParam, row.rewardAmount);
}

}  // namespace pimlo
