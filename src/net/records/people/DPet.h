#pragma once
#include "data/tables/TablePet.h"

namespace pimlo {

/// A collectable pet: the server sends the pid, the table row tells the rest.
struct DPet : RowPet {
    DPet() = default;
    /// Reads the pid's table row too when `inject` is set.
    explicit DPet(int pid, bool inject = false);
};

}  // namespace pimlo
