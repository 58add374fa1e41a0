#pragma once
#include <ranges>
#include <string>
#include "data/tables/Collections.h"

namespace pimlo {

/// What characters and pets have in common. Texts are in the language of the moment when the row was read.
struct RowUnit {
    static constexpr const char* COLUMNS = "mid,order_key,group_id,grade,is_reward,name,desc_long,desc_short,desc_get";
    void Read(const engine::Rows& row);

    int pid = 0;
    int mid = 0;  // model
    int grade = 0;
    int group = 0;  // collection
    bool isReward = false;
    int order = 0;
    std::string name;
    std::string descLong;
    std::string descShort;
    std::string descGet;
};

/// Things to collect: rows are read one at a time, collections are kept.
/// Records of the server's replies derive from Row: they come with their pid, and `InjectInfo` fills in the rest.
template <class Row>
class UnitTable : public Collections {
public:
    /// A row with nothing but its pid, when the table has none. `conn`: lets the database go afterwards.
    Row GetInfo(int pid, bool conn = true) {
        Row row;
        row.pid = pid;
        engine::Rows& rows = Take().Read(Row::TABLE, Row::COLUMNS, "pid=" + std::to_string(pid));
        if (rows.Read()) row.Read(rows);
        if (conn) Clear();
        return row;
    }

    /// The pid that anybody can have; 0 without any.
    int FirstPid() {
        engine::Rows& rows = Take().Read(Row::TABLE, "MIN(pid)");
        const int pid = rows.Read() ? rows.GetInt32(0) : 0;
        Clear();
        return pid;
    }

    void InjectInfo(Row& info) { info = GetInfo(info.pid); }

    /// The same for a product that holds the record as its card.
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
