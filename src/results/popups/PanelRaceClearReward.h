#pragma once
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

/// A reward for a race, which can be taken once its show is over.
class PanelRaceClearReward : public PanelRewardConfirmWithTween {
    struct Description;

public:
    void Close() override;
};

}  // namespace pimlo
