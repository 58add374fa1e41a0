#pragma once
#include <map>
#include <string>
#include "engine/text/Json.h"
#include "levels/Plan.h"

namespace levels {

/// Builds goals.json, from which the local server knows the hearts, star scores and mission of each stage, and what can be taken home from
/// it. Missions and their limits come from the texts in the stage table, so that they always match what the player reads.
engine::JsonValue Goals(const std::string& stageTable, const std::map<int, Plan>& plans, Problems& problems);

}  // namespace levels
