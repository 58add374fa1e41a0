/*
 * Fetches the database manager when first needed; after Clear() the next Take() fetches it again.
 */
#include "data/tables/TableReader.h"

namespace pimlo {

SQLiteManager& TableReader::Take() {
    if (!dbm) dbm = &SQLiteManager::instance();
    return *dbm;
}

void TableReader::Clear() {
    if (dbm) dbm->Clear();
    dbm = nullptr;
}

}  // namespace pimlo
