#pragma once
#include "engine/text/Json.h"

namespace pimlo {

/// Goes into an adventure stage with the reply that starts it. Without one that can be played the command fails.
void EnterStage(int stageId, const engine::JsonValue& reply);

}  // namespace pimlo
