#include "hazards/moving/MovingBlock.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(MovingBlock) {
    Field("isPlatform", &MovingBlock::isPlatform);
    Field("yoyoInverse", &MovingBlock::yoyoInverse);
    Field("playOnce", &MovingBlock::playOnce);
}

void MovingBlock::Init(GameModeBase&) {}
void MovingBlock::LazyStart() { started = true; }
void MovingBlock::SetPlatformTarget(engine::SceneObject&, bool) {}

}  // namespace pimlo
