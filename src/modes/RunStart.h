#pragma once
#include "engine/text/Json.h"

namespace pimlo {

// From the reply that has started a game into that game. Without one that can be played the command fails.

void EnterCrazy(const engine::JsonValue& reply);
void EnterRace(const engine::JsonValue& reply);
void EnterRaceReplay(const engine::JsonValue& reply);

}  // namespace pimlo
