#pragma once
#include "localserver/Player.h"
#include "localserver/rules/Tables.h"

namespace pimlo::server {

/// Adds the abilities of the selected character or pet to the values for a run: its own, and those that its collection gives to all
/// members.
void AddSkills(engine::JsonValue& to, const Player& player, TYPE_REWARD carOrPet, const Tables::Units& units);

}  // namespace pimlo::server
