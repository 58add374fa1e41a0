#pragma once
#include <ranges>
#include <string>
#include "data/tables/Collections.h"

namespace pimlo {

/// Common data of characters and pets. Texts are in the language at the time of reading.
struct RowUnit {
    static constexpr const char* COLUMNS = "mid,order_key,group_id,grade,is_reward,name,desc_long,desc_short,desc_get";
    void Read(const engine::Rows& row);

    int pid = 0;
    int mid = 0;  // id of the model
    int grade = 0;
    int group = 0;  // id of the collection
    bool isReward = false;
    int order = 0;
    std::string name;
    std::string descLong;
    std::string descShort;
    std::string descGet;
};

/// The characters or the pets. Every call reads from the database; only collections are cached.
/// Records from server replies derive from Row and contain only the pid; InjectInfo() adds the data of the table.
template <class Row>
class UnitTable : public Collections {
public:
    /// If the table has no such row, only the pid is set. `conn`: call Clear() afterwards.
    Row GetInfo(int pid, bool conn = true) {
        Row row;
        row.pid = pid;
        engine::Rows& rows = Take().Read(Row::TABLE, Row::COLUMNS, "pid=" + std::to_string(pid));
        if (rows.Read()) row.Read(rows);
        if (conn) Clear();
        return row;
    }

    /// The lowest pid of the table; 0 if it is empty.
    int FirstPid() {
        engine::Rows& rows = Take().Read(Row::TABLE, "MIN(pid)");
        const int pid = rows.Read() ? rows.GetInt32(0) : 0;
        Clear();
        return pid;
    }

    void InjectInfo(Row& info) { info = GetInfo(info.pid); }

    /// The same for a product with such a record as its `card`.
    template <class Product>
    requires requires(Product& product) { product.card; }
    void InjectInfo(Product& info) { InjectInfo(*info.card); }

    /// The same for a list of pointers to either.
    template <std::ranges::range List>
    void InjectInfo(const List& infos) {
        for (const auto& info : infos) InjectInfo(*info);
    }

protected:
    using Collections::Collections;
};

}  // namespace pimlo
