#pragma once
#include <optional>
#include <string_view>
#include "localserver/Player.h"

namespace pimlo::server {

/// Players to try things out with: "returning" has cleared three stages, "middle" is in the middle of everything.
std::optional<Player> KnownPlayer(std::string_view name);

}  // namespace pimlo::server
