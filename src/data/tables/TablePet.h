/*
 * Binds the shared unit queries to the Pets table and passes two names on to the collections base.
 */
#pragma once
#include "core/singletons/Singleton.h"
#include "data/tables/Units.h"

namespace pimlo {

struct RowPet : RowUnit {
    static constexpr const char* TABLE = "Pets";
};

class TablePet : public Singleton<TablePet>, public UnitTable<RowPet> {
    friend Singleton;
    TablePet() : UnitTable("PetCollections", "PetCollectionSkills") {}
};

}  // namespace pimlo
