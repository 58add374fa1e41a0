/*
 * Writes the reward's amount as plain digits into one label, whatever the reward's type.
 */
#include "ui/rewards/PanelMonthlyReward.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"

namespace pimlo {

DESCRIBE(PanelMonthlyReward) { FIELDS(lblNum); }

void PanelMonthlyReward::Init(const DReward& reward) { lblNum->SetText(std::to_string(reward.amount)); }

}  // namespace pimlo
