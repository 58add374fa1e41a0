#include "world/stage/DecoControl.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(DecoControl) {}

void DecoControl::Add(engine::SceneObject& deco) {
    decos.push_back(&deco);
    if (engine::SceneObject* shadow = deco.ChildWithTag("objectShadow")) shadows.push_back(shadow);
}

}  // namespace pimlo
