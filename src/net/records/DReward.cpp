/*
 * Builds a reward and takes its name, description and icon from the reward type table.
 */
#include "net/records/DReward.h"

#include "data/tables/TableRewardType.h"

namespace pimlo {

DReward::DReward(TYPE_REWARD type, int param, int amount) : type(type), param(param), amount(amount) {
    // `none` is not looked up: the texts and the icon keep their defaults.
    if (type == TYPE_REWARD::none) return;
    const RowRewardType& row = TableRewardType::instance().GetInfo(static_cast<int>(type));
    name = row.name();
    desc = row.desc();
    icon = row.icon;
}

}  // namespace pimlo
