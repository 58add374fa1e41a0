#pragma once
#include "data/tables/TablePet.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A collectable pet: the server sends the pid, the table row tells the rest.
struct DPet : RowPet {
    DPet() = default;
    /// Reads the pid's table row too when `inject` is set.
    explicit DPet(int pid, bool inject = false);
    explicit DPet(const engine::JsonValue& pet, bool inject = false);  // 0 if it tells no pid
};

}  // namespace pimlo
