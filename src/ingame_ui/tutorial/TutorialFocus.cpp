/*
 * Announces a tutorial mark through an event when it is enabled and again when it is disabled. A
 * 2D mark instead copies its target's position in Update().
 */
#include "ingame_ui/tutorial/TutorialFocus.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(TutorialFocus) { FIELDS(focusMark, focusType); }
DESCRIBE(Tutorial2DFocus) { FIELDS(targetTag); }

void TutorialFocus::OnEnable() { G::DispatchEvent(EventCreator::EnableTutorialFocus(focusMark, focusType)); }
void TutorialFocus::OnDisable() { G::DispatchEvent(EventCreator::DisableTutorialFocus(focusMark)); }

void Tutorial2DFocus::OnEnable() {
    // A target already held is kept.
    if (!target) target = engine::world.FindTag(targetTag);
}

void Tutorial2DFocus::Update() {
    if (target) Owner().SetPosition(target->Position());
}

}  // namespace pimlo
