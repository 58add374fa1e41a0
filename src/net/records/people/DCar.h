#pragma once
#include "data/tables/TableCar.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A collectable character with its car. Server replies contain the pid; everything else comes from the table.
struct DCar : RowCar {
    DCar() = default;
    /// `inject`: also read the data of the table.
    explicit DCar(int pid, bool inject = false);
    explicit DCar(const engine::JsonValue& car, bool inject = false);  // pid is 0 if the reply has none
};

}  // namespace pimlo
