/*
 * Copies a league row by column position and translates the name only when it is asked for.
 */
#include "data/tables/TableRaceLeague.h"
#include "data/texts/Localization2.h"

namespace pimlo {

RowRaceLeague::RowRaceLeague(const engine::Rows& row) : id(row.GetInt32(0)), nameKey(row.GetString(1)), icon(row.GetString(2)) {}

std::string RowRaceLeague::name() const { return Localization2::Get(nameKey); }

}  // namespace pimlo
