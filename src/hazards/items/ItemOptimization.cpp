/*
 * Connects the AnimationCull below a pickup with a visibility check of the whole object, and does
 * nothing if there is none.
 */
#include "hazards/items/ItemOptimization.h"
#include "engine/template/Describe.h"
#include "world/timing/AnimationCull.h"
#include "world/timing/VisibleCheck.h"

namespace pimlo {

DESCRIBE(ItemOptimization) {}

// Defined here because the unique_ptr needs the complete VisibleCheckControl, which the header
// only declares.
ItemOptimization::ItemOptimization() = default;
ItemOptimization::~ItemOptimization() = default;

void ItemOptimization::Start() {
    auto* cull = Owner().GetBelow<AnimationCull>(true);
    if (!cull) return;
    visibleCheck = std::make_unique<VisibleCheckControl>(Owner());
    cull->SetVisibleCallback(*visibleCheck);
    visibleCheck->CheckImmediately();
}

}  // namespace pimlo
