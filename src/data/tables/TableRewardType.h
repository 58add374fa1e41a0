/*
 * Keeps the RewardTypes table in memory, keyed by id.
 */
#pragma once
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowRewardType {
    static constexpr const char* TABLE = "RewardTypes";
    // The constructor relies on this order: name is column 1, desc 2 and icon 3.
    static constexpr const char* COLUMNS = "id,name,desc,icon";
    static constexpr const char* ORDER = " ORDER BY id ASC";
    explicit RowRewardType(const engine::Rows& row);

    int id;
    // Keys are stored instead of texts, so cached rows stay valid when the language changes.
    std::string nameKey;
    std::string descKey;
    std::string icon;  // sprite

    std::string name() const;
    std::string desc() const;
};

class TableRewardType : public Singleton<TableRewardType>, public KeyedTable<RowRewardType> {
    friend Singleton;
    TableRewardType() = default;
};

}  // namespace pimlo
