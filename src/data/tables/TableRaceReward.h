#pragma once
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowRaceReward {
    static constexpr const char* TABLE = "RaceRewards";
    static constexpr const char* COLUMNS = "id,name,reward_type,reward_param,reward_amount";
    static constexpr const char* ORDER = " ORDER BY id ASC";
    explicit RowRaceReward(const engine::Rows& row);

    int id;
    std::string nameKey;  // key of a text whose arguments are the ranks that get the reward
    int rewardType;
    int rewardParam;
    int rewardAmount;

    std::string name() const;
};

/// Rewards of the weekly league, sorted by rank. The ids are 1, 2, 3 and so on.
class TableRaceReward : public Singleton<TableRaceReward>, public KeyedTable<RowRaceReward> {
    friend Singleton;
    TableRaceReward() : items(ReadAll<RowRaceReward>(RowRaceReward::TABLE)) {}

public:
    const std::vector<RowRaceReward>& GetInfos() const { return items; }

private:
    const std::vector<RowRaceReward> items;
};

}  // namespace pimlo
