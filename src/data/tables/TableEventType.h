/*
 * Keeps the EventTypes table in memory, keyed by id.
 */
#pragma once
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowEventType {
    static constexpr const char* TABLE = "EventTypes";
    static constexpr const char* COLUMNS = "id,name,cond";
    static constexpr const char* ORDER = " ORDER BY id ASC";
    explicit RowEventType(const engine::Rows& row);

    int id;
    std::string nameKey;
    std::string condKey;

    std::string name() const;
    std::string cond() const;
};

class TableEventType : public Singleton<TableEventType>, public KeyedTable<RowEventType> {
    friend Singleton;
    // The work is in the base: KeyedTable() reads all rows, so creating the singleton is what
    // reads the database.
    TableEventType() = default;
};

}  // namespace pimlo
