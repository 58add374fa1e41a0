#include "hazards/moving/MovingBlock.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(MovingBlock) { FIELDS(isPlatform, yoyoInverse, playOnce); }

void MovingBlock::Init(GameModeBase&) {}
void MovingBlock::LazyStart() { started = true; }
void MovingBlock::SetPlatformTarget(engine::SceneObject&, bool) {}

}  // namespace pimlo
