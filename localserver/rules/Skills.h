#pragma once
#include "localserver/Player.h"
#include "localserver/rules/Tables.h"

namespace pimlo::server {

/// What the selected character, or pet, can do in a run: its own ability, and what its collection gives to all members.
void AddSkills(engine::JsonValue& to, const Player& player, TYPE_REWARD carOrPet, const Tables::Units& units);

}  // namespace pimlo::server
