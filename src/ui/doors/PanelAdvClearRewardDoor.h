#pragma once
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

/// Reward chest at the end of a stage. Its button only calls `onClickClose`: the opener has to close the panel.
class PanelAdvClearRewardDoor : public PanelRewardConfirmBase {
public:
    Action onClickClose;
};

}  // namespace pimlo
