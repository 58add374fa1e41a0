#pragma once
#include <string>
#include "engine/text/Json.h"

namespace pimlo {

class BasePanel;

// From the reply that has started a game into that game. Without one that can be played the command fails.

void EnterCrazy(const engine::JsonValue& reply);
void EnterRace(const engine::JsonValue& reply);
void EnterRaceReplay(const engine::JsonValue& reply);
/// From a panel that lists them: one of a league by its time, a duel by its challenge. The panel closes when there is nothing to see.
enum class TYPE_PVP_REPLAY { vs5 = 1, vs2 };
void WatchRace(BasePanel& panel, TYPE_PVP_REPLAY type, const std::string& id);

}  // namespace pimlo
