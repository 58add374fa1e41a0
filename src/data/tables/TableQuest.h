#pragma once
#include <ranges>
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowQuest {
    int id = 0;
    int questType = 0;
    int order = 0;
    std::string name;  // in the language at the time of reading
    int rewardType = 0;
    int rewardParam = 0;
    int rewardAmount = 0;
    std::string qid;  // achievement of the games service; may be empty
};

/// The achievements. Every call reads from the database.
class TableQuest : public Singleton<TableQuest>, public TableReader {
    friend Singleton;

public:
    /// If the table has no such row, only the id is set. `conn`: call Clear() afterwards.
    RowQuest GetInfo(int id, bool conn = true);

    /// Adds the data of the table to a DQuest from a server reply, or to a list of pointers to them.
    template <class Quest>
    void InjectInfo(Quest& info) {
        if constexpr (std::ranges::range<Quest>) {
            for (const auto& one : info) InjectInfo(*one);
        } else {
            info.SetRow(GetInfo(info.id));
        }
    }
};

}  // namespace pimlo
