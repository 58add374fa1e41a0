#pragma once
#include "ui/doors/PanelAdvClearRewardDoor.h"

namespace pimlo {

class ChestShow;

/// Shows the reward for clearing a stage for the first time.
class PanelAdvClearReward : public PanelAdvClearRewardDoor {
    struct Description;

public:
    void InitPanel() override;
    void Close() override;

private:
    engine::Ref<ChestShow> show;
};

}  // namespace pimlo
