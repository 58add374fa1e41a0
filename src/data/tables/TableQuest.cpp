/*
 * Reads one quest by id with a new query at each call and translates its name on the spot.
 */
#include "data/tables/TableQuest.h"
#include "data/texts/Localization2.h"

namespace pimlo {

RowQuest TableQuest::GetInfo(int id, bool conn) {
    RowQuest quest{.id = id};
    const std::string columns = "quest_type,order_key,name,reward_type,reward_param,reward_amount,qc_aos";
    if (engine::Rows& row = Take().Read("Quests", columns, "id=" + std::to_string(id)); row.Read()) {
        quest.questType = row.GetInt32(0);
        quest.order = row.GetInt32(1);
        quest.name = Localization2::Get(row.GetString(2));
        quest.rewardType = row.GetInt32(3);
        quest.rewardParam = row.GetInt32(4);
        quest.rewardAmount = row.GetInt32(5);
        quest.qid = row.GetString(6);
    }
    // Comes after the last column is copied, because Clear() frees the rows behind `row`. With
    // `conn` false that is left to the caller.
    if (conn) Clear();
    return quest;
}

}  // namespace pimlo
