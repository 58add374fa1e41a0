#pragma once
#include <ostream>
#include "engine/base/NamedEnum.h"

namespace pimlo {

/// Lets failed checks show the members of our enumerations by name, such as "buyConfirm" for a panel.
template <class E>
requires requires(E value) { EnumText(value); }
void PrintTo(const E& value, std::ostream* out) { *out << engine::EnumName(value); }

}  // namespace pimlo
