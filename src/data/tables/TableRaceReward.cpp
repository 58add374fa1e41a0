#include "data/tables/TableRaceReward.h"
#include <algorithm>
#include "data/texts/Localization2.h"

namespace pimlo {

RowRaceReward::RowRaceReward(const engine::Rows& row)
    : id(row.GetInt32(0)),
      nameKey(row.GetString(1)),
      rewardType(row.GetInt32(2)),
      rewardParam(row.GetInt32(3)),
      rewardAmount(row.GetInt32(4)) {}

std::string RowRaceReward::name() const {
    std::string key = nameKey;
    std::ranges::replace(key, '~', '|');  // "@KEY|4~10": two numbers for the text
    return Localization2::Get(key);
}

}  // namespace pimlo
