#pragma once
#include "data/tables/TablePet.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A collectable pet. Server replies contain the pid; everything else comes from the table.
struct DPet : RowPet {
    DPet() = default;
    /// `inject`: also read the data of the table.
    explicit DPet(int pid, bool inject = false);
    explicit DPet(const engine::JsonValue& pet, bool inject = false);  // pid is 0 if the reply has none
};

}  // namespace pimlo
