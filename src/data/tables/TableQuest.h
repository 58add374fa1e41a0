#pragma once
#include <ranges>
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowQuest {
    int id = 0;
    int questType = 0;
    int order = 0;
    std::string name;  // in the language of the moment when it was read
    int rewardType = 0;
    int rewardParam = 0;
    int rewardAmount = 0;
    std::string qid;  // achievement of the games service; may be empty
};

/// Achievements, read one at a time.
class TableQuest : public Singleton<TableQuest>, public TableReader {
    friend Singleton;

public:
    /// A row with nothing but its id, when the table has none. `conn`: lets the database go afterwards.
    RowQuest GetInfo(int id, bool conn = true);

    /// Fills a `DQuest` of the server's reply, or a list of pointers to them.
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
