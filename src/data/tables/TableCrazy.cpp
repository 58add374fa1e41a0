/*
 * Fills chapter rows from the columns in the order of COLUMNS; the name is kept as a key and
 * looked up on each call.
 */
#include "data/tables/TableCrazy.h"
#include "data/texts/Localization2.h"

namespace pimlo {

RowCrazyChapter::RowCrazyChapter(const engine::Rows& row)
    : id(row.GetInt32(0)), nameKey(row.GetString(1)), unlockType(row.GetInt32(2)), unlockParam(row.GetInt32(3)) {}

std::string RowCrazyChapter::name() const { return Localization2::Get(nameKey); }

const RowCrazyChapter* TableCrazy::GetChapterInfo(int id) const { return Find(id); }

}  // namespace pimlo
