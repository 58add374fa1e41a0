/*
 * Reads one car row; RowUnit::Read() runs first because scoreItemId copies mid.
 */
#include "data/tables/TableCar.h"

namespace pimlo {

void RowCar::Read(const engine::Rows& row) {
    RowUnit::Read(row);
    abIcon = row.GetString(9);
    scoreItemId = mid;
}

}  // namespace pimlo
