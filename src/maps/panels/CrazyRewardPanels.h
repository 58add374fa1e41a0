#pragma once
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

class ChestShow;

/// Shows the reward in the chest of the chapter on the crazy map.
class PanelCrazyRewardPreview : public PanelRewardViewBase {
    struct Description;

public:
    DReward GetRewardInfo() override;
};

/// Shows the reward from the chest of a completed chapter. Its button only calls `onClickClose`: the opener closes the panel.
class PanelCrazyRewardView : public PanelRewardViewBase {
    struct Description;

public:
    void InitPanel() override;
    void Close() override;
    DReward GetRewardInfo() override;

    Action onClickClose;

private:
    engine::Ref<ChestShow> show;
};

}  // namespace pimlo
