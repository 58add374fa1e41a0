#pragma once
#include <optional>
#include <string_view>
#include "localserver/Player.h"

namespace pimlo::server {

class Levels;

/// Players to try things out with: "returning" has cleared three stages, "middle" is in the middle of everything: every screen has
/// something to show. Others meet a popup when they start: "leaving", "sleeping", "banned", "suspended", "barred".
std::optional<Player> KnownPlayer(std::string_view name, std::int64_t now, const Levels& levels);

}  // namespace pimlo::server
