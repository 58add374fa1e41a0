#pragma once
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

class ChestShow;

/// What waits in the chest of the chapter that the crazy map shows.
class PanelCrazyRewardPreview : public PanelRewardViewBase {
    struct Description;

public:
    DReward GetRewardInfo() override;
};

/// What was in the chest of a completed chapter. It stays open when its button is pressed: whoever opened it closes it.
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
