#pragma once
#include <map>
#include <string>
#include <vector>
#include "engine/text/Json.h"

class Problems;

namespace levels {

/// What the stages ask of the player, as the game server tells it. The limits of their missions stand in the table of stages,
/// where the player reads them, and nowhere else.
engine::JsonValue Goals(const std::string& stageTable, const std::map<int, std::vector<int>>& stars, Problems& problems);

}  // namespace levels
