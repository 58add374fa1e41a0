/*
 * Fills the shared unit fields from columns 0 to 8 in the order of COLUMNS and translates the four
 * texts. The pid is not among them; the caller sets it.
 */
#include "data/tables/Units.h"
#include "data/texts/Localization2.h"

namespace pimlo {

void RowUnit::Read(const engine::Rows& row) {
    mid = row.GetInt32(0);
    order = row.GetInt32(1);
    group = row.GetInt32(2);
    grade = row.GetInt32(3);
    isReward = row.GetInt32(4) == 1;
    name = Localization2::Get(row.GetString(5));
    descLong = Localization2::Get(row.GetString(6));
    descShort = Localization2::Get(row.GetString(7));
    descGet = Localization2::Get(row.GetString(8));
}

}  // namespace pimlo
