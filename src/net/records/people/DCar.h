#pragma once
#include "data/tables/TableCar.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A collectable character with its car: the server sends the pid, the table row tells the rest.
struct DCar : RowCar {
    DCar() = default;
    /// Reads the pid's table row too when `inject` is set.
    explicit DCar(int pid, bool inject = false);
    explicit DCar(const engine::JsonValue& car, bool inject = false);  // 0 if it tells no pid
};

}  // namespace pimlo
