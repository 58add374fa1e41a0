#pragma once
#include "engine/text/Json.h"

namespace pimlo {

/// Goes into an adventure stage with the reply that starts it. False when the reply has no stage that can be played.
bool EnterStage(int stageId, const engine::JsonValue& reply);

}  // namespace pimlo
