#pragma once
#include <map>
#include <stdexcept>
#include <string>
#include <vector>
#include "data/tables/SQLiteManager.h"

namespace pimlo {

/// What all readers of the table database share: they take it before they read and let it go afterwards.
/// There is one of each, made at its first use; what it keeps is never read again.
/// A row's class names its table and columns (TABLE, COLUMNS, ORDER) and is made from what the database found.
class TableReader {
public:
    void Clear();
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

/// Only ids that the table has may be asked for: any other one throws.
template <class Row>
const Row& RowAt(const std::map<int, Row>& rows, int id) {
    const auto found = rows.find(id);
    if (found == rows.end()) throw std::out_of_range(std::string(Row::TABLE) + " has no row " + std::to_string(id));
    return found->second;
}

/// A table that is read whole and asked by id.
template <class Row>
class KeyedTable : public TableReader {
public:
    const Row& GetInfo(int id) const { return RowAt(itemsCache, id); }
    /// For ids from outside: none when the table does not have it.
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
