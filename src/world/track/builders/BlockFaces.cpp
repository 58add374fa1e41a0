#include "world/track/builders/BlockFaces.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace pimlo {

DESCRIBE(BlockFaces) { FIELDS(looks); }

void BlockFaces::Start() {
    if (!look) Open(15);
}

/// Rotates the model by quarter turns, so that six models cover all 16 masks. Blocks with the same model are drawn in one call.
void BlockFaces::Open(int sides) {
    if (look) engine::world.Destroy(*look);
    int least = sides, quarters = 0;
    for (int turned = sides, i = 1; i < 4; i++) {
        turned = (turned << 1 | turned >> 3) & 15;  // the mask after one more quarter turn
        if (turned < least) least = turned, quarters = i;
    }
    const auto* original = engine::Resources::Load<engine::Template>(looks + "_" + std::to_string(least));
    if (!original) return;
    look = &original->Instantiate(&Owner());
    look->SetLocalRotation(engine::AroundAxis(float(90 * quarters), engine::up3));
}

}  // namespace pimlo
