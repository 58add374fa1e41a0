/*
 * Keeps the RaceLeagues table in memory, keyed by id.
 */
#pragma once
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowRaceLeague {
    static constexpr const char* TABLE = "RaceLeagues";
    // The constructor reads by position: id is 0, name 1, icon 2. Reordering this list means
    // changing those indices too.
    static constexpr const char* COLUMNS = "id,name,icon";
    static constexpr const char* ORDER = " ORDER BY id ASC";
    explicit RowRaceLeague(const engine::Rows& row);

    int id;
    std::string nameKey;
    std::string icon;  // sprite

    std::string name() const;
};

class TableRaceLeague : public Singleton<TableRaceLeague>, public KeyedTable<RowRaceLeague> {
    friend Singleton;
    TableRaceLeague() = default;
};

}  // namespace pimlo
