/*
 * Fills event type rows by column position; name and condition are kept as keys and looked up on
 * each call.
 */
#include "data/tables/TableEventType.h"
#include "data/texts/Localization2.h"

namespace pimlo {

RowEventType::RowEventType(const engine::Rows& row) : id(row.GetInt32(0)), nameKey(row.GetString(1)), condKey(row.GetString(2)) {}

std::string RowEventType::name() const { return Localization2::Get(nameKey); }
std::string RowEventType::cond() const { return Localization2::Get(condKey); }

}  // namespace pimlo
