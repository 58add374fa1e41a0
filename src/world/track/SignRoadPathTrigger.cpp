#include "world/track/SignRoadPathTrigger.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignRoadPathTrigger) {}

void SignRoadPathTrigger::Init(GameModeBase*, int index) { idx = index; }

void SignRoadPathTrigger::OnTriggerEnter(engine::Collider&) {}

}  // namespace pimlo
