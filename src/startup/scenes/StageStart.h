#pragma once
#include "engine/text/Json.h"

namespace pimlo {

/// Enters an adventure stage with the server's reply to its start. The request counts as failed if the reply has no usable stage.
void EnterStage(int stageId, const engine::JsonValue& reply);

}  // namespace pimlo
