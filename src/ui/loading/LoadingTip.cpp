/*
 * Sets the label, whenever it is enabled, to the tip that CommonLoadingPanel picked last.
 */
#include "ui/loading/LoadingTip.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "ui/loading/CommonLoadingPanel.h"

namespace pimlo {

DESCRIBE(LoadingTip) { FIELDS(label); }

void LoadingTip::OnEnable() { label->SetText(CommonLoadingPanel::LastTip()); }

}  // namespace pimlo
