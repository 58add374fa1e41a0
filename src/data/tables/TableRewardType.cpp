/*
 * Copies a reward type by column position and keeps text keys, which are translated in the
 * language current at each call.
 */
#include "data/tables/TableRewardType.h"
#include "data/texts/Localization2.h"

namespace pimlo {

RowRewardType::RowRewardType(const engine::Rows& row)
    : id(row.GetInt32(0)), nameKey(row.GetString(1)), descKey(row.GetString(2)), icon(row.GetString(3)) {}

std::string RowRewardType::name() const { return Localization2::Get(nameKey); }
std::string RowRewardType::desc() const { return Localization2::Get(descKey); }

}  // namespace pimlo
