/*
 * Translates labelAOS once, in Awake(); a later language change does not update the label from
 * here.
 */
#include "data/texts/UiPlatformLocalize.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"

namespace pimlo {

DESCRIBE(UiPlatformLocalize) { FIELDS(labelIOS, labelAOS); }

void UiPlatformLocalize::Awake() { Owner().Get<engine::Label>()->SetText(Localization2::Get(labelAOS)); }

}  // namespace pimlo
