#pragma once
#include "core/singletons/Singleton.h"
#include "data/tables/Units.h"

namespace pimlo {

struct RowCar : RowUnit {
    static constexpr const char* TABLE = "Cars";
    static constexpr const char* COLUMNS = "mid,order_key,group_id,grade,is_reward,name,desc_long,desc_short,desc_get,ab_icon";
    void Read(const engine::Rows& row);

    std::string abIcon;   // sprite of the character's ability
    int scoreItemId = 1;  // model of the score items in this character's games: each has its own fruit
};

/// The characters, each with its car.
class TableCar : public Singleton<TableCar>, public UnitTable<RowCar> {
    friend Singleton;
    TableCar() : UnitTable("CarCollections", "CarCollectionSkills") {}
};

}  // namespace pimlo
