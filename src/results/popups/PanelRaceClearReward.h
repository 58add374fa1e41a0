#pragma once
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

/// Reward for a race. Can be closed only when its animation is over.
class PanelRaceClearReward : public PanelRewardConfirmWithTween {
    struct Description;

public:
    void Close() override;
};

}  // namespace pimlo
