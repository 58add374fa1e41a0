#pragma once
#include <optional>
#include <string_view>
#include "localserver/Player.h"

namespace pimlo::server {

class Levels;

/// Players for testing. "returning" has cleared three stages; "middle" has something to show on every screen; a number is a new player who
/// has cleared so many stages. A popup at the start stops "leaving", "sleeping", "banned", "suspended" and "barred".
std::optional<Player> KnownPlayer(std::string_view name, std::int64_t now, const Levels& levels);

}  // namespace pimlo::server
