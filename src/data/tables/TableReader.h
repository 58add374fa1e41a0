#pragma once
#include <map>
#include <stdexcept>
#include <string>
#include <vector>
#include "data/tables/SQLiteManager.h"

namespace pimlo {

/// Base class of the tables in the table database. Each table is a singleton; what it caches is read at its first use and never again.
/// Each row class names its table and columns (TABLE, COLUMNS, ORDER) and has a constructor that reads a database row.
class TableReader {
public:
    void Clear();  // frees the rows that were read last; call after reading
    void Close() { Clear(); }

protected:
    SQLiteManager& Take();

    template <class Row>
    std::vector<Row> ReadAll(const std::string& table) {
        std::vector<Row> all;
        engine::Rows& rows = Take().ReadOrderBy(table, Row::COLUMNS, Row::ORDER);
        while (rows.Read()) all.push_back(Row(rows));
        Clear();
        return all;
    }

private:
    engine::Ref<SQLiteManager> dbm;
};

/// Throws std::out_of_range if the table does not have the id.
template <class Row>
const Row& RowAt(const std::map<int, Row>& rows, int id) {
    const auto found = rows.find(id);
    if (found == rows.end()) throw std::out_of_range(std::string(Row::TABLE) + " has no row " + std::to_string(id));
    return found->second;
}

/// A table that is read completely at its first use. Rows are found by id.
template <class Row>
class KeyedTable : public TableReader {
public:
    const Row& GetInfo(int id) const { return RowAt(itemsCache, id); }
    /// Null if the table does not have the id. For ids that come from a server.
    const Row* Find(int id) const {
        const auto found = itemsCache.find(id);
        return found == itemsCache.end() ? nullptr : &found->second;
    }

protected:
    KeyedTable() {
        for (const Row& row : ReadAll<Row>(Row::TABLE)) itemsCache.insert_or_assign(row.id, row);
    }

    std::map<int, Row> itemsCache;
};

}  // namespace pimlo
