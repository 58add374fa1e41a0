#pragma once
#include <string>
#include "engine/text/Json.h"

namespace pimlo {

class BasePanel;

// These start a game from the server's reply to the command that requested it. If the reply contains no playable game, the command fails.

void EnterCrazy(const engine::JsonValue& reply);
void EnterRace(const engine::JsonValue& reply);
void EnterRaceReplay(const engine::JsonValue& reply);
enum class TYPE_PVP_REPLAY { vs5 = 1, vs2 };  // league race, duel
/// Requests a replay for a panel that lists races, and starts it. `id` identifies a league race by its time, a duel by its challenge. The
/// panel closes if the request fails.
void WatchRace(BasePanel& panel, TYPE_PVP_REPLAY type, const std::string& id);

}  // namespace pimlo
