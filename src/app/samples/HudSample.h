#pragma once
#include <vector>
#include "ui/BasePanel.h"

namespace pimlo {

class ItemGhostUserTag;
class ItemMission;
class ResultRewardAdFailConfirm;
class WidAbilityRechargeCount;
class WidAbilityRechargeTime;
class WidMissionAdv;
class WidSpeedMeter;

/// ./play --show Samples/HudSample
class HudSample : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void ShowSample() override;

private:
    engine::Ref<WidAbilityRechargeCount> count;
    std::vector<engine::Ref<WidAbilityRechargeTime>> waiting;
    engine::Ref<WidSpeedMeter> speed;
    engine::Ref<WidMissionAdv> missions;
    std::vector<engine::Ref<ItemMission>> lines;
    engine::Ref<ItemGhostUserTag> tag;
    engine::Ref<ResultRewardAdFailConfirm> goods;
};

}  // namespace pimlo
