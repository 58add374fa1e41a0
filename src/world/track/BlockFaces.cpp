/*
 * Shows one variant of a block's look as a child of the block; the template's name is `looks`, an
 * underscore and a number. Start() chooses 15 unless Open() has already created a look, and a
 * later Open() replaces the current one.
 */
#include "world/track/BlockFaces.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace pimlo {

DESCRIBE(BlockFaces) { Field("looks", &BlockFaces::looks); }

void BlockFaces::Start() {
    if (!look) Open(15);
}

void BlockFaces::Open(int sides) {
    if (look) engine::world.Destroy(*look);
    const auto* original = engine::Resources::Load<engine::Template>(looks + "_" + std::to_string(sides));
    if (original) look = &original->Instantiate(&Owner());
}

}  // namespace pimlo
