/*
 * Describes the chapter table and gives access to its rows by id.
 */
#pragma once
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowCrazyChapter {
    static constexpr const char* TABLE = "CrazyChapters";
    // The constructor reads by position, so this order must match it.
    static constexpr const char* COLUMNS = "id,name,ut,up";
    static constexpr const char* ORDER = " ORDER BY id ASC";
    explicit RowCrazyChapter(const engine::Rows& row);

    int id;
    std::string nameKey;
    int unlockType;
    int unlockParam;

    std::string name() const;
};

// KeyedTable is a private base here, so callers reach the rows only through GetChapterInfo().
class TableCrazy : public Singleton<TableCrazy>, KeyedTable<RowCrazyChapter> {
    friend Singleton;
    TableCrazy() = default;

public:
    /// Null for an unknown chapter.
    const RowCrazyChapter* GetChapterInfo(int id) const;
};

}  // namespace pimlo
