#pragma once
#include <functional>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"
#include "ui/BasePanel.h"

namespace engine {
class Button;
class TweenPosition;
}  // namespace engine

namespace pimlo {

class ItemDesc;
class ItemGrade;
class ItemIcon;
class ItemImage;
class ItemRewardActControl;
class ItemSkill;
class ItemTitle;
class ItemZoom;

/// Card that presents a reward: `itemInfo->Init(reward)`. It can slide in and out, and make the reward fly to a counter before it closes.
class ItemInfo : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    void Init(const DReward& reward);
    void Init(const DReward& reward, engine::Vec3 finalTargetPos);  // world position of the counter that the reward flies to
    void Open();
    /// Calls `onClose` when the card has gone. If called again meanwhile, only the last action is run.
    void Close(Action onClose);

protected:
    void Awake() override;

private:
    void Leave();
    void OnEnd_Tween();
    void End();

    int baseDepth = 0;
    engine::Ref<engine::TweenPosition> tweenPos;  // optional
    engine::Ref<ItemTitle> itemTitle;
    engine::Ref<ItemImage> itemImage;
    engine::Ref<ItemIcon> itemIcon;
    engine::Ref<ItemGrade> itemGrade;
    engine::Ref<ItemDesc> itemDesc;
    engine::Ref<ItemSkill> itemSkill;  // optional
    engine::Ref<ItemZoom> itemZoom;
    engine::Ref<ItemRewardActControl> rewardActControl;
    engine::Vec3 rewardActFinalTargetPos{0};
    bool isClosing = false;
    DReward reward;
    Action onClose;
};

/// Explains what an item does.
class PanelItemInfo : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Init(TYPE_REWARD rewardType);
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { Init(TYPE_REWARD::booster2); }

private:
    engine::Ref<ItemInfo> itemInfo;
    engine::Ref<engine::Button> btnClose;
};

}  // namespace pimlo
