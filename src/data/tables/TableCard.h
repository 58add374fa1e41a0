/*
 * Loads the card ids of cars and pets, each from its own table, through one shared template. The
 * two row types differ only in TABLE, and CardTable reads that table once in its constructor, so
 * later calls answer from memory.
 */
#pragma once
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowCard {
    static constexpr const char* COLUMNS = "pid";
    static constexpr const char* ORDER = " ORDER BY pid ASC";
    explicit RowCard(const engine::Rows& row) : pid(row.GetInt32(0)) {}

    int pid;
};

struct RowCardCar : RowCard {
    static constexpr const char* TABLE = "CarCards";
    using RowCard::RowCard;
};

struct RowCardPet : RowCard {
    static constexpr const char* TABLE = "PetCards";
    using RowCard::RowCard;
};

/// The cards that can be collected.
template <class Row>
class CardTable : public TableReader {
public:
    const Row& GetInfo(int pid) const { return RowAt(itemsCache, pid); }
    // The ids are in the order in which the rows were read.
    const std::vector<int>& GetIds() const { return ids; }
    int count() const { return int(itemsCache.size()); }

protected:
    CardTable() {
        for (const Row& row : ReadAll<Row>(Row::TABLE)) {
            itemsCache.insert_or_assign(row.pid, row);
            ids.push_back(row.pid);
        }
    }

private:
    std::map<int, Row> itemsCache;
    std::vector<int> ids;
};

class TableCardCar : public Singleton<TableCardCar>, public CardTable<RowCardCar> {
    // Singleton needs this to reach the private constructor.
    friend Singleton;
    TableCardCar() = default;
};

class TableCardPet : public Singleton<TableCardPet>, public CardTable<RowCardPet> {
    friend Singleton;
    TableCardPet() = default;
};

}  // namespace pimlo
