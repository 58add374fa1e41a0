#pragma once
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

/// The chest at the end of a stage. It stays open when its button is pressed: whoever opened it closes it.
class PanelAdvClearRewardDoor : public PanelRewardConfirmBase {
public:
    Action onClickClose;
};

}  // namespace pimlo
