#pragma once
#include <map>
#include <string>
#include <vector>
#include "engine/text/Json.h"

class Problems;

namespace levels {

/// Builds goals.json, from which the local server knows the hearts, star scores and mission of each stage. Missions and their limits
/// come from the texts in the stage table, so that they always match what the player reads.
engine::JsonValue Goals(const std::string& stageTable, const std::map<int, std::vector<int>>& stars, Problems& problems);

}  // namespace levels
