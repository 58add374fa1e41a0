/*
 * Fills a reward from columns 0 to 4 in the order of COLUMNS, and translates the name at each
 * call.
 */
#include "data/tables/TableRaceReward.h"
#include "data/texts/Localization2.h"

namespace pimlo {

RowRaceReward::RowRaceReward(const engine::Rows& row)
    : id(row.GetInt32(0)),
      nameKey(row.GetString(1)),
      rewardType(row.GetInt32(2)),
      rewardParam(row.GetInt32(3)),
      rewardAmount(row.GetInt32(4)) {}

std::string RowRaceReward::name() const { return Localization2::Get(nameKey); }

}  // namespace pimlo
